/*
 * Draws small canvases and compares the picture, as rows of letters from top to bottom, with what
 * is expected. The fixture makes one canvas whose units are pixels; tests add graphics to it and
 * call Show, which draws the current state. Some tests look at the recorded draw list instead, to
 * see how much is drawn and not only how it looks. The last test changes graphics at random and
 * checks pictures built on earlier ones against fresh ones.
 */
#include "engine/drawing/UiDrawing.h"

#include <gtest/gtest.h>

#include "engine/device/Screen.h"
#include "engine/drawing/ChangedAreas.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Drawing.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/scene/Client.h"
#include "engine/scene/Random.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/Label.h"
#include "engine/ui/canvas/RichLabel.h"
#include "engine/ui/layout/Rectangle.h"
#include "tests/support/Letters.h"

namespace engine {
namespace {

class UiDrawingTest : public testing::Test {
 protected:
  UiDrawingTest() {
    client.Of<Screen>().width = client.Of<Screen>().height = 6;
    auto* top = SceneObject::Create<Rectangle>("canvas");
    canvas = top->Add<Canvas>();
    // The same size as the screen, so one unit is one pixel. A test that resizes the screen has to
    // set this and call Fit again.
    canvas->referenceResolution = {6, 6};
    canvas->Fit();
    root = As<Rectangle>(top->transform);
  }

  // Counted from the lower left corner of what is above.
  template <class T = Image>
  T* Add(const Rect& area, const Color& color, Rectangle* parent = nullptr) {
    auto* object = SceneObject::Create<Rectangle>("graphic", parent ? parent : root);
    auto* rectangle = As<Rectangle>(object->transform);
    // With anchors and pivot in the lower left corner, the position of the area is the offset from
    // that corner of the parent and its size is the size in pixels.
    rectangle->SetAnchors({0, 0}, {0, 0});
    rectangle->SetPivot({0, 0});
    rectangle->SetAnchoredPosition(area.Position());
    rectangle->SetSize(area.Size());
    T* graphic = object->Add<T>();
    graphic->color = color;
    return graphic;
  }

  std::string Show() { return Letters(client.Of<Drawing>().Draw()); }

  Client client;
  Canvas* canvas;
  Rectangle* root;
};

// The blue bar starts at 2 + 1 = 3 and would reach to 12, but the view ends at 5, so two pixels of
// it remain. The group then fades the view together with the bar in it: small letters are the
// faint colours, and where red lies beneath, it wins.
TEST_F(UiDrawingTest, DrawsTheLastOneOnTopAndNothingOutsideAView) {
  Add({0, 0, 4, 2}, Color::Red());
  Image* view = Add({2, 1, 3, 3}, Color::Green());
  view->rectangle->SetClipping(true);
  Add({1, 1, 9, 1}, Color::Blue(), view->rectangle);
  EXPECT_EQ(Show(), "......\n......\n..GGG.\n..GBB.\nRRGGG.\nRRRR..\n");
  view->object->Add<Group>()->alpha = 0.25f;
  EXPECT_EQ(Show(), "......\n......\n..ggg.\n..gbb.\nRRRRg.\nRRRR..\n");
}

// The blue image has a canvas with a sorting of its own, yet it must vanish with the canvas above
// it. The green image sits on the same object as the inner canvas and goes too; only red, outside
// of it, stays.
TEST_F(UiDrawingTest, ACanvasThatIsOffHidesAllThatItHolds) {
  Add({0, 0, 6, 1}, Color::Red());
  auto* inner = Add({0, 1, 6, 2}, Color::Green())->object->Add<Canvas>();
  Add({0, 0, 3, 1}, Color::Blue(), inner->rectangle)->object->Add<Canvas>()->overrideSorting = true;
  EXPECT_EQ(Show(), "......\n......\n......\nGGGGGG\nBBBGGG\nRRRRRR\n");
  inner->SetEnabled(false);
  EXPECT_EQ(Show(), "......\n......\n......\n......\n......\nRRRRRR\n");
}

// An image that covers the whole screen and lets nothing through makes it needless to draw what
// came before it. The steps below take away one condition at a time.
TEST_F(UiDrawingTest, LeavesOutWhatAnImageHides) {
  Add({0, 0, 2, 2}, Color::Red());
  Image* cover = Add({-1, -1, 8, 8}, Color::Blue());
  Add({4, 4, 2, 2}, Color::Green());
  // Three images of four corners each make 12 vertices; fewer means that one was left out.
  const auto drawsAll = [&] { return client.Of<Drawing>().Record(Detail::Plain).vertices.size() == 12; };
  EXPECT_FALSE(drawsAll());
  EXPECT_EQ(Show(), "BBBBGG\nBBBBGG\nBBBBBB\nBBBBBB\nBBBBBB\nBBBBBB\n");

  cover->color.a = 0.9f;
  EXPECT_TRUE(drawsAll());
  cover->color.a = 1;
  // From -1 the cover now reaches only to 5.4 of 6 at the top. Red still lies wholly beneath it
  // but is drawn again, as the cover no longer fills the screen.
  cover->rectangle->SetSize({7, 6.4f});
  EXPECT_TRUE(drawsAll());
  cover->rectangle->SetSize({8, 8});
  Texture* texture = Texture::Create(2, 1);
  // The second pixel has an alpha of 100, so a single pixel that isn't opaque is enough to keep
  // what lies beneath.
  texture->pixels = {255, 255, 255, 255, 255, 255, 255, 100};
  cover->SetSprite(Sprite::Create(texture));
  EXPECT_TRUE(drawsAll());
  texture->pixels[7] = 255;
  // The pixels were written directly, so the texture has to be told before the next recording.
  texture->Changed();
  EXPECT_FALSE(drawsAll());
}

// Particles take their turn in the order of the hierarchy: over the blue image before them, under
// the red one after them.
TEST_F(UiDrawingTest, HasEffectsAmongItsImages) {
  Add({0, 0, 6, 6}, Color::Blue());
  auto* effect = SceneObject::Create("effect", root)->Add<ParticleSystem>();
  effect->transform->SetPosition({3, 3, -5});
  // Without speed the particles stay on one spot and look like a single square, from 1 to 5 both
  // ways.
  effect->startSpeed = 0;
  effect->startSize = 4;
  effect->startColor = Color::Green();
  effect->rate = 1000;
  Add({0, 0, 6, 3}, Color::Red());
  // A camera sees nothing of it.
  SceneObject::Create("camera")->Add<Camera>()->transform->SetPosition({3, 3, -15});
  // Gives the effect a frame in which to emit before the picture is taken.
  client.Frame(0.02);
  EXPECT_EQ(Show(), "BBBBBB\nBGGGGB\nBGGGGB\nRRRRRR\nRRRRRR\nRRRRRR\n");
}

// The image spans 1 to 5 both ways, so half of it is two columns or two rows. A ring is filled
// clockwise from the top: half is the right side, a quarter the upper right corner.
TEST_F(UiDrawingTest, FillsAPartOfAnImage) {
  Image* image = Add({1, 1, 4, 4}, Color::Red());
  image->kind = ImageKind::Filled;
  image->SetFillAmount(0.5f);
  const std::pair<ImageFill, const char*> cases[] = {
      {ImageFill::Left, "......\n.RR...\n.RR...\n.RR...\n.RR...\n......\n"},
      {ImageFill::Right, "......\n...RR.\n...RR.\n...RR.\n...RR.\n......\n"},
      {ImageFill::Bottom, "......\n......\n......\n.RRRR.\n.RRRR.\n......\n"},
      {ImageFill::Top, "......\n.RRRR.\n.RRRR.\n......\n......\n......\n"},
      {ImageFill::Ring, "......\n...RR.\n...RR.\n...RR.\n...RR.\n......\n"}};
  for (const auto& [fill, expected] : cases) {
    image->fill = fill;
    EXPECT_EQ(Show(), expected) << ToText(fill);
  }
  // The loop has ended with the ring, so the next two pictures are still of that kind.
  image->SetFillAmount(0.25f);
  EXPECT_EQ(Show(), "......\n...RR.\n...RR.\n......\n......\n......\n");
  image->SetFillAmount(1);
  EXPECT_EQ(Show(), "......\n.RRRR.\n.RRRR.\n.RRRR.\n.RRRR.\n......\n");
}

// The corners keep their one pixel, the edges stretch along one direction only, and the middle
// grows from 1 x 1 to 4 x 3.
TEST_F(UiDrawingTest, KeepsTheBorderOfASlicedImage) {
  // A blue corner in the upper left, red edges, green inside.
  Texture* texture = Texture::Create(3, 3);
  for (int i = 0; i < 9; i++) {
    // Pixel 0 gets its blue byte, pixel 4 its green one and the others their red one; all are
    // opaque.
    texture->pixels[4 * i + (i == 0 ? 2 : i == 4 ? 1 : 0)] = texture->pixels[4 * i + 3] = 255;
  }
  Image* image = Add({0, 0, 6, 5}, Color::White());
  Sprite* sprite = Sprite::Create(texture);
  sprite->border = {1, 1, 1, 1};
  image->SetSprite(sprite);
  image->kind = ImageKind::Sliced;
  EXPECT_EQ(Show(), "......\nBRRRRR\nRGGGGR\nRGGGGR\nRGGGGR\nRRRRRR\n");
}

// With no border above or below, the picture is stretched over the full height, and the sides
// widen by the same factor. At height 2 each side is 2 wide, at height 1 only 1, and the middle
// takes the rest.
TEST_F(UiDrawingTest, ABorderOnlyAtTheSidesKeepsItsShape) {
  Texture* texture = Texture::Create(3, 1);
  texture->pixels = {255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255};
  Image* image = Add({0, 0, 6, 2}, Color::White());
  Sprite* sprite = Sprite::Create(texture);
  sprite->border = {1, 0, 1, 0};
  image->SetSprite(sprite);
  image->kind = ImageKind::Sliced;
  EXPECT_EQ(Show(), "......\n......\n......\n......\nRRGGBB\nRRGGBB\n");
  image->rectangle->SetSize({6, 1});
  EXPECT_TRUE(Show().ends_with("RGGGGB\n"));
}

TEST_F(UiDrawingTest, ShowsOnlyItsOwnPartOfATextureAlsoWhenTurned) {
  Texture* texture = Texture::Create(3, 1);
  texture->pixels = {255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255};
  // Only the middle pixel of the texture belongs to this sprite, so all of the image is green.
  Add({0, 4, 6, 2}, Color::White())->SetSprite(Sprite::Create(texture, {1, 0, 1, 1}, {}));
  Image* turned = Add({2, 0, 3, 1}, Color::White());
  turned->SetSprite(Sprite::Create(texture));
  // A quarter turn to the left about the lower left corner at (2, 0) puts the image into column 1,
  // with its red start at the bottom.
  turned->rectangle->SetLocalEulerAngles({0, 0, 90});
  EXPECT_EQ(Show(), "GGGGGG\nGGGGGG\n......\n.B....\n.G....\n.R....\n");
  // Byte 5 is the green of the second pixel. Both images use it, so both must turn black there.
  texture->pixels[5] = 0;
  texture->Changed();
  EXPECT_EQ(Show(), "......\n......\n......\n.B....\n......\n.R....\n");
}

// Each screen pixel takes in 8 x 8 pixels of the texture, a quarter of them red and opaque, the
// others clear. That gives 255 / 4, about 64. Averaging colour and alpha apart and then
// multiplying them would give only about 16.
TEST_F(UiDrawingTest, ShrinksAPictureByTheMean) {
  Texture* stripes = Texture::Create(48, 48);
  // Sets red and alpha of pixel i + 1, which makes every fourth column a stripe, since 48 is a
  // multiple of 4.
  for (int i = 0; i < 48 * 48; i += 4) stripes->pixels[4 * i + 4] = stripes->pixels[4 * i + 7] = 255;
  Add({0, 0, 6, 6}, Color::White())->SetSprite(Sprite::Create(stripes));
  const Texture& drawn = client.Of<Drawing>().Draw();
  for (size_t i = 0; i < drawn.pixels.size(); i += 4) EXPECT_NEAR(drawn.pixels[i], 64, 2);
}

TEST_F(UiDrawingTest, DrawsPicturesAndTextsAtOnce) {
  for (int i = 0; i < 20; i++) {
    // Five of six pixels wide, so that no image fills the screen and makes those before it drop
    // out of the count.
    Add({0, 0, 5, 6}, Color::White())->SetSprite(i % 2 ? Sprite::Create(Texture::Create(4, 4)) : nullptr);
    Add<Label>({0, 0, 6, 6}, Color::Red())->SetText(std::to_string(i));
  }
  const DrawList& list = client.Of<Drawing>().Record(Detail::Plain);
  // Pictures with different textures and texts alternate, and still one step must do for all of
  // them.
  EXPECT_EQ(list.steps.size(), 1);
  // The numbers 0 to 19 have 10 + 2 * 10 = 30 digits; each digit and each of the 20 images has
  // four corners.
  EXPECT_EQ(list.vertices.size(), 4 * (20 + 30));
}

// The same letter twice, in two colours, must cover about the same number of pixels. The outline
// has to lie around the letters: blue appears, while the green count stays nearly as it was.
TEST_F(UiDrawingTest, DrawsTextsWithTheirSeam) {
  client.Of<Screen>().width = client.Of<Screen>().height = 60;
  canvas->referenceResolution = {60, 60};
  canvas->Fit();
  auto* label = Add<RichLabel>({10, 10, 40, 40}, Color::Green());
  label->SetFontSize(40);
  label->SetText("I<color=red>I</color>");
  // Draws anew on each call, so it sees the changes made to the label in between.
  auto count = [&](char letter) {
    std::string shown = Show();
    return std::count(shown.begin(), shown.end(), letter);
  };
  auto green = count('G');
  EXPECT_GT(green, 50);
  EXPECT_NEAR(static_cast<double>(count('R')), static_cast<double>(green), 10);
  EXPECT_EQ(count('B'), 0);
  label->outlineColor = Color::Blue();
  label->outlineWidth = 0.05f;
  EXPECT_GT(count('B'), 50);
  EXPECT_NEAR(static_cast<double>(count('G')), static_cast<double>(green), 10);
}

// After each change the picture must be as if all of it were drawn anew.
TEST_F(UiDrawingTest, DrawsOnlyWhatHasChanged) {
  client.Of<Screen>().width = client.Of<Screen>().height = 96;
  canvas->referenceResolution = {96, 96};
  canvas->Fit();
  auto& drawing = client.Of<Drawing>();
  drawing.fixedDetail = Detail::Filtered;
  // A fixed seed, so a failure comes back in the next run.
  Random random(5);
  const auto color = [&] {
    return Color{random.Float(0, 1), random.Float(0, 1), random.Float(0, 1), random.Float(0.2f, 1)};
  };
  std::vector<Graphic*> graphics;
  for (int i = 0; i < 12; i++) {
    const Rect area = {random.Float(-10, 90), random.Float(-10, 90), random.Float(4, 40),
                       random.Float(4, 20)};
    if (i % 3 == 0) {
      auto* label = Add<Label>(area, color());
      label->SetText("12");
      graphics.push_back(label);
    } else {
      graphics.push_back(Add(area, color()));
    }
  }
  Add({0, 0, 50, 50}, Color::Clear())->rectangle->SetClipping(true);

  int32_t partial = 0;
  for (int i = 0; i < 60; i++) {
    // A copy, which recording again after the changes can't touch.
    const DrawList before = drawing.Record(Detail::Filtered);
    for (int changes = random.Int(1, 3); changes > 0; changes--) {
      Graphic* graphic = graphics[random.Int(0, static_cast<int32_t>(graphics.size()))];
      // Kinds run from 0 to 3. Kind 0 changes the colour and kind 1 the text of a label; all else
      // moves the graphic, and kind 2 also turns it while the others set it upright.
      if (const int32_t kind = random.Int(0, 4); kind == 0) {
        graphic->color = color();
      } else if (auto* label = As<Label>(graphic); label && kind == 1) {
        label->SetText(std::to_string(random.Int(0, 5000)));
      } else {
        graphic->rectangle->SetAnchoredPosition({random.Float(-10, 90), random.Float(-10, 90)});
        graphic->rectangle->SetLocalEulerAngles({0, 0, kind == 2 ? random.Float(0, 360) : 0});
      }
    }
    const std::vector<Rect> areas = ChangedAreas::Between(before, drawing.Record(Detail::Filtered));
    // Counts the rounds that need less than the full width drawn again. Without this the test
    // would also pass if everything were redrawn each time.
    partial += areas.empty() || areas[0].width < 96;
    const std::vector<uint8_t> shown = drawing.Draw().pixels;
    // Only each fifth round is compared, so that partial pictures build on one another in between
    // and an error can add up.
    if (i % 5 != 4) continue;
    drawing.fixedDetail = Detail::Plain;  // no picture builds on one of another detail
    drawing.Draw();
    drawing.fixedDetail = Detail::Filtered;
    ASSERT_EQ(shown, drawing.Draw().pixels) << "after change " << i;
  }
  EXPECT_GT(partial, 30);
}

}  // namespace
}  // namespace engine
