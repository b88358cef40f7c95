/*
 * Draws shapes and pictures into a target of four by four pixels and compares the result as text.
 * Each test clears the target, since nothing else removes what was drawn before, then fills
 * corners with a colour or a piece of a texture. Clip, depth and the directions of the fill decide
 * which pixels change and what they get.
 */
#include "engine/drawing/Painter.h"

#include <gtest/gtest.h>

#include "engine/scene/Client.h"

namespace engine {
namespace {

class PainterTest : public testing::Test {
 protected:
  // A picture as text, a letter a pixel: the strongest channel, in capitals where it is full; "." is black.
  std::string Show() const {
    std::string text;
    for (int32_t i = 0; i < target->width * target->height; i++) {
      const uint8_t* pixel = &target->pixels[4 * i];
      const uint8_t* most = std::max_element(pixel, pixel + 3);
      // Of equal channels the first wins, so grey reads as red. Values up to 7 count as black and
      // from 248 on as full, which leaves room for rounding.
      text += *most < 8 ? '.' : (*most > 247 ? "RGB" : "rgb")[most - pixel];
      if (i % target->width == target->width - 1) text += "\n";
    }
    return text;
  }
  // The letters go row by row, and their number must be a multiple of the width. Any other
  // character, such as a space, leaves its pixel as created.
  Texture* Picture(int32_t width, std::string_view letters) {
    Texture* texture = Texture::Create(width, static_cast<int32_t>(letters.size()) / width);
    for (size_t i = 0; i < letters.size(); i++) {
      size_t channel = std::string_view("RGB").find(letters[i]);
      if (channel == std::string_view::npos) continue;
      texture->pixels[4 * i + channel] = texture->pixels[4 * i + 3] = 255;
    }
    return texture;
  }
  void Draw(const Texture& texture, const Rect& area, Vector2 corner, Vector2 right, Vector2 down) {
    // The corners go round the shape, and the fill gets the same corner and directions, so the
    // picture turns and mirrors along with its outline.
    const Vector2 corners[] = {corner, corner + right, corner + right + down, corner + down};
    painter.Draw(corners, Painter::Fill::Of(texture, area, corner, right, down));
  }

  Client client;
  // The painter is bound to the target and must be declared after it.
  Ref<Texture> target = Texture::Create(4, 4);
  Painter painter{*target};
};

TEST_F(PainterTest, FillsPixelsWhoseCentreIsInside) {
  painter.Clear(Color::Black());
  painter.SetClip({0, 0, 3, 4});
  // The shape spans 0.6 to 9.6 by 1.4 to 2.4. Column 0 is left out, as its centre is at 0.5, and
  // column 3 is cut off by the clip; row 1 has its centre at 1.5, inside.
  painter.Draw(Rect{0.6f, 1.4f, 9, 1}, Color::Red());
  painter.Draw(Rect{0, 3, 1, 1}, {0, 1, 0, 0.5f});
  EXPECT_EQ(Show(), "....\n.RR.\n....\ng...\n");
}

TEST_F(PainterTest, StandsHugeNumbers) {
  Ref<Texture> picture = Picture(2, "RGB ");
  painter.Clear(Color::Black());
  Draw(*picture, {0, 0, 2, 2}, {-1e12f, 0}, {10, 0}, {0, 4});  // far to the left
  EXPECT_EQ(Show(), "....\n....\n....\n....\n");
  const Vector2 corners[] = {{0, 0}, {4, 0}, {0, 4}};
  Painter::Fill fill = Painter::Fill::Of(*picture, {0, 0, 1, 1}, {0, 0}, {4, 0}, {0, 4});
  fill.u = {1e30f, 1, 0};
  painter.Draw(corners, fill);
  // Centres on the slanted edge, such as (3.5, 0.5), are outside, so the rows get three, two, one
  // and no pixels, however steep the fill is.
  EXPECT_EQ(Show(), "rrr.\nrr..\nr...\n....\n");
}

TEST_F(PainterTest, PlacesPictures) {
  Ref<Texture> picture = Picture(2, "RGB ");
  painter.Clear(Color::Black());
  Draw(*picture, {0, 0, 2, 2}, {1, 1}, {2, 0}, {0, 2});
  EXPECT_EQ(Show(), "....\n.RG.\n.B..\n....\n");
  // A quarter turn to the right
  painter.Clear(Color::Black());
  // The picture's rows now run down and its columns to the left: red lands at the upper right,
  // green below it and blue to its left.
  Draw(*picture, {0, 0, 2, 2}, {3, 1}, {0, 2}, {-2, 0});
  EXPECT_EQ(Show(), "....\n.BR.\n..G.\n....\n");
  // Mirrored
  painter.Clear(Color::Black());
  Draw(*picture, {0, 0, 2, 2}, {3, 1}, {-2, 0}, {0, 2});
  EXPECT_EQ(Show(), "....\n.GR.\n..B.\n....\n");
  // One pixel of it, stretched: nothing of its neighbours shows.
  painter.Clear(Color::Black());
  Draw(*picture, {1, 0, 1, 1}, {0, 0}, {4, 0}, {0, 4});
  EXPECT_EQ(Show(), "GGGG\nGGGG\nGGGG\nGGGG\n");
}

TEST_F(PainterTest, ShrinksByTheMean) {
  std::string checker;
  // The colour depends on whether row plus column is odd. Two of the four pixels under each target
  // pixel are red, so the mean is 127.5, where picking a single one would give 0 or 255.
  for (int i = 0; i < 64; i++) checker += (i ^ i / 8) & 1 ? 'R' : ' ';
  Ref<Texture> picture = Picture(8, checker);
  painter.Clear(Color::Black());
  Draw(*picture, {0, 0, 8, 8}, {0, 0}, {4, 0}, {0, 4});
  for (size_t i = 0; i < target->pixels.size(); i += 4) EXPECT_NEAR(target->pixels[i], 128, 2);
}

TEST_F(PainterTest, KeepsWhatIsNearer) {
  painter.Clear(Color::Black());
  painter.ClearDepth();
  const Vector2 all[] = {{0, 0}, {4, 0}, {4, 4}, {0, 4}};
  Painter::Plane middle = {0, 0, 0.5f}, slope = {0.25f, 0, 0};
  Painter::Fill fill;
  fill.color = Color::Red();
  fill.depth = &middle;
  painter.Draw(all, fill);
  fill.color = Color::Blue();
  fill.depth = &slope;
  painter.Draw(all, fill);
  // The slope gives depths of 0.125, 0.375, 0.625 and 0.875 at the centres of the columns. Against
  // 0.5 the first two are nearer and turn blue.
  EXPECT_EQ(Show(), "BBRR\nBBRR\nBBRR\nBBRR\n");
}

TEST_F(PainterTest, SurvivesWildShapes) {
  painter.Clear(Color::Black());
  Ref<Texture> picture = Picture(2, "RGB ");
  // Nothing is compared: the test passes when every pair of these numbers, as place, size or piece
  // of the picture, comes back from drawing.
  const float wild[] = {0, 2, -1e30f, 1e30f, INFINITY, NAN};
  for (float x : wild) {
    for (float y : wild) {
      Draw(*picture, {0, 0, 2, 2}, {x, y}, {y, 0}, {x, y});
      Draw(*picture, {x, y, 2, x}, {0, 0}, {4, 0}, {0, 4});
      painter.Draw(Rect{x, y, y, x}, Color::Red());
    }
  }
}

}  // namespace
}  // namespace engine
