/*
 * Checks how a Rectangle's anchors, pivot, position and size delta turn into a size and corners,
 * and how a Canvas scales its root to fit the screen. The fixture starts a client and puts one
 * canvas in it; most tests hang rectangles under that root, write one set of numbers and read back
 * another that must follow from it. World positions are screen pixels counted from the lower left
 * corner, while sizes and anchored positions are in canvas units, so the two differ as soon as the
 * scale isn't 1.
 */
#include "engine/ui/layout/Rectangle.h"

#include <gmock/gmock.h>

#include "engine/device/Screen.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/Canvas.h"

namespace engine {
namespace {

class RectangleTest : public testing::Test {
 protected:
  // The cast holds because the object is created with a Rectangle as its transform.
  Rectangle* Create(const char* name, Rectangle* parent) {
    return static_cast<Rectangle*>(SceneObject::Create<Rectangle>(name, parent)->transform);
  }

  // Members are built in this order: the client has to exist before a scene object is created, and
  // root is taken from the canvas.
  Client client;
  Canvas* canvas = SceneObject::Create<Rectangle>("Canvas")->Add<Canvas>();
  Rectangle* root = canvas->rectangle;
};

TEST_F(RectangleTest, SizeAndPlaceFollowTheAnchors) {
  // The canvas is 1080 x 1920. Rows: anchors, pivot, position, size delta; lower left corner, size.
  struct {
    Vector2 min, max, pivot, position, delta, corner, size;
  } rows[] = {
      {{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {0, 0}, {100, 50}, {490, 935}, {100, 50}},
      {{0, 0}, {0, 0}, {0, 0}, {10, 20}, {100, 50}, {10, 20}, {100, 50}},
      {{1, 1}, {1, 1}, {1, 1}, {-10, -20}, {100, 50}, {970, 1850}, {100, 50}},
      {{0, 0}, {1, 1}, {0.5f, 0.5f}, {0, 0}, {0, 0}, {0, 0}, {1080, 1920}},
      {{0, 0}, {1, 1}, {0.5f, 0.5f}, {5, 0}, {-20, -40}, {15, 20}, {1060, 1880}},
      {{0, 1}, {1, 1}, {0, 1}, {0, 0}, {0, 200}, {0, 1720}, {1080, 200}},
  };
  for (const auto& row : rows) {
    Rectangle* rectangle = Create("Panel", root);
    // The size is the span of the anchors plus the delta, and the position moves the pivot. In the
    // fifth row the width is 1080 - 20 = 1060 and the pivot lies at 540 + 5 = 545, so the left
    // edge is at 545 - 530 = 15.
    rectangle->SetAnchors(row.min, row.max);
    rectangle->SetPivot(row.pivot);
    rectangle->SetAnchoredPosition(row.position);
    rectangle->SetSizeDelta(row.delta);
    EXPECT_EQ(rectangle->Size(), row.size);
    EXPECT_EQ(rectangle->WorldCorners()[0].XY(), row.corner);
    EXPECT_EQ(rectangle->WorldCorners()[2].XY(), row.corner + row.size);
  }
}

TEST_F(RectangleTest, AnchorsKeepTheNumbersThatCountFromThem) {
  Rectangle* window = Create("Window", root);
  window->SetAnchoredPosition({0, 0});
  window->SetSizeDelta({700, 300});
  // New anchors leave the delta as it is, so the size jumps: 1080 + 700 = 1780 and 1920 + 300 =
  // 2220.
  window->SetAnchors({0, 0}, {1, 1});
  EXPECT_EQ(window->SizeDelta(), (Vector2{700, 300}));
  EXPECT_EQ(window->Size(), (Vector2{1780, 2220}));
  window->SetSizeDelta({0, 0});
  EXPECT_EQ(window->Size(), root->Size());
}

TEST_F(RectangleTest, LocalAndAnchoredPositionAreOneValue) {
  Rectangle* icon = Create("Icon", root);
  icon->SetAnchors({0, 0}, {0, 0});
  icon->SetAnchoredPosition3D({100, 200, -5});
  // The local position counts from the parent's pivot at 540, 960, the anchored one from the
  // corner: 100 - 540 = -440 and 200 - 960 = -760. The depth is the same in both.
  EXPECT_EQ(icon->LocalPosition(), (Vector3{-440, -760, -5}));
  EXPECT_EQ(icon->Position(), (Vector3{100, 200, -5}));
  icon->SetLocalPosition({0, 0, 3});
  EXPECT_EQ(icon->AnchoredPosition3D(), (Vector3{540, 960, 3}));
  icon->SetPosition({10, 20, 0});
  EXPECT_EQ(icon->AnchoredPosition(), (Vector2{10, 20}));
}

TEST_F(RectangleTest, EdgesMoveAlone) {
  Rectangle* panel = Create("Panel", root);
  panel->SetAnchors({0, 0}, {1, 1});
  panel->SetOffsetMin({30, 40});
  panel->SetOffsetMax({-10, -20});
  EXPECT_EQ(panel->OffsetMin(), (Vector2{30, 40}));
  EXPECT_EQ(panel->OffsetMax(), (Vector2{-10, -20}));
  EXPECT_EQ(panel->WorldCorners()[0].XY(), (Vector2{30, 40}));
  EXPECT_EQ(panel->WorldCorners()[2].XY(), (Vector2{1070, 1900}));
  // The anchors stay stretched, so the delta has to make up the difference: 500 - 1080 = -580 in
  // width.
  panel->SetSize({500, 600});
  EXPECT_EQ(panel->Size(), (Vector2{500, 600}));
  EXPECT_EQ(panel->AnchorMax(), (Vector2{1, 1}));
}

class Measuring : public Component {
 public:
  Vector2 atCreation;

 protected:
  void WhenCreated() override { atCreation = static_cast<Rectangle*>(transform)->Size(); }
};
ENGINE_TYPE(Measuring)

TEST_F(RectangleTest, SizesAreRightInCreationCallbacks) {
  SceneObject* canvas = SceneObject::CreateTemplate<Rectangle>("Canvas");
  // Measuring stands before Canvas on the object and must still find the size already fitted to
  // the screen.
  canvas->Add<Measuring>();
  canvas->Add<Canvas>();
  SceneObject* inner = SceneObject::CreateTemplate<Rectangle>("Inner");
  inner->Add<Measuring>();
  static_cast<Rectangle*>(inner->transform)->SetAnchors({0, 0}, {0.5f, 0.5f});
  static_cast<Rectangle*>(inner->transform)->SetSizeDelta({0, 0});
  inner->Enter(canvas->transform);
  canvas->Enter();
  EXPECT_EQ(canvas->Get<Measuring>()->atCreation, (Vector2{1080, 1920}));
  EXPECT_EQ(inner->Get<Measuring>()->atCreation, (Vector2{540, 960}));
}

TEST_F(RectangleTest, CanvasFollowsTheScreen) {
  // Rows: screen, match; scale, size of the canvas.
  struct {
    int32_t width, height;
    float match, scale;
    Vector2 size;
  } rows[] = {{1080, 1920, 0, 1, {1080, 1920}},
              {540, 960, 0, 0.5f, {1080, 1920}},
              {1080, 2400, 0, 1, {1080, 2400}},
              {1080, 2400, 1, 1.25f, {864, 1920}},
              {1920, 1080, 0.5f, 1, {1920, 1080}}};
  Rectangle* corner = Create("Corner", root);
  corner->SetAnchors({1, 1}, {1, 1});
  for (const auto& row : rows) {
    canvas->match = row.match;
    // Fit still sees the screen of the row before; the new one reaches the canvas in the frame
    // below. A match of 0 goes by the width, 1 by the height (2400 / 1920 = 1.25), and 0.5 takes
    // the geometric mean: 1920 / 1080 times 1080 / 1920 is 1.
    canvas->Fit();
    auto& screen = client.Of<Screen>();
    screen.width = row.width;
    screen.height = row.height;
    client.Frame(0.02);
    EXPECT_FLOAT_EQ(canvas->ScaleFactor(), row.scale);
    EXPECT_NEAR(root->Width(), row.size.x, 0.01f);
    EXPECT_NEAR(root->Height(), row.size.y, 0.01f);
    EXPECT_NEAR(corner->Position().x, row.width, 0.01f);
    EXPECT_NEAR(corner->Position().y, row.height, 0.01f);
  }
  canvas->SetScaleFactor(2);
  EXPECT_EQ(root->Size(), (Vector2{960, 540}));

  // The frame passes while the canvas is off and none follows, so switching it on must fit it
  // again: 1200 / 2 = 600.
  canvas->object->SetActive(false);
  client.Of<Screen>().width = 1200;
  client.Frame(0.02);
  canvas->object->SetActive(true);
  EXPECT_EQ(root->Size(), (Vector2{600, 540})) << "it missed a change while it was off";
}

TEST_F(RectangleTest, KeepsItsPlaceAmongOtherParentsAndInCopies) {
  Rectangle* panel = Create("Panel", root);
  panel->SetAnchoredPosition({100, 100});
  Rectangle* icon = Create("Icon", panel);
  icon->SetAnchoredPosition({7, 8});
  Vector3 place = icon->Position();
  // By default the place on the screen is kept and the numbers change, from 7, 8 to 107, 108. With
  // false those numbers are kept instead, and the icon moves.
  icon->SetParent(root);
  EXPECT_EQ(icon->Position(), place);
  icon->SetParent(panel, false);
  EXPECT_EQ(icon->AnchoredPosition(), (Vector2{107, 108}));
  Rectangle* copy = Instantiate(icon, root);
  EXPECT_EQ(copy->AnchoredPosition(), icon->AnchoredPosition());
}

}  // namespace
}  // namespace engine
