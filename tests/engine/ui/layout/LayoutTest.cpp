/*
 * Checks where rows, columns and grids put their children and how sizes follow from contents. The
 * tests build a tree of rectangles under a canvas, change a setting, let the layout settle and
 * compare the places of the children. Settling is asked for directly in most tests; the last two
 * pass frames instead, to check when the layout runs within a frame and how little it does when
 * little has changed.
 */
#include "engine/ui/layout/Layout.h"

#include <gmock/gmock.h>

#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Label.h"
#include "engine/ui/layout/Column.h"
#include "engine/ui/layout/Grid.h"
#include "engine/ui/layout/LayoutSize.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/layout/Row.h"
#include "engine/ui/layout/SizeFitter.h"

namespace engine {
namespace {

using testing::ElementsAre;

class LayoutTest : public testing::Test {
 protected:
  // The size is a starting value, which a group may replace if it fills its room or fits its
  // contents.
  Rectangle* Create(const char* name, Transform* parent, const Vector2& size = {100, 100}) {
    auto* rectangle = static_cast<Rectangle*>(SceneObject::Create<Rectangle>(name, parent)->transform);
    rectangle->SetSize(size);
    return rectangle;
  }
  // x, y of the upper left corner within the parent, y downward; width and height.
  std::vector<Rect> Places(const Transform* group) {
    // Settles pending changes without a frame. Some tests call this method for that effect alone
    // and ignore the result.
    client.Of<Layout>().Settle();
    std::vector<Rect> places;
    // Inactive children are listed too, with the place they last had, so the indices follow the
    // hierarchy and not what is visible.
    for (Transform* child : group->Children()) {
      auto* inner = static_cast<Rectangle*>(child);
      Rect outer = inner->Outer()->Area(), area = inner->Area();
      Vector2 corner = inner->LocalPosition().XY() + Vector2{area.x, area.Max().y};
      // Turns y around, as it points upward in the engine. If the parent's area begins at x = -250
      // and has its top at 100, a corner at (-240, 70) becomes (10, 30).
      places.push_back({corner.x - outer.x, outer.Max().y - corner.y, area.width, area.height});
    }
    return places;
  }

  Client client;
  Rectangle* root = SceneObject::Create<Rectangle>("Canvas")->Add<Canvas>()->rectangle;
  Layout& layout = client.Of<Layout>();
};

// The padding is given as left, right, top, bottom. Aligned to the lower right, the three widths
// and two gaps make 70 + 50 + 90 + 10 = 220, so the row begins at 500 - 20 - 220 = 260, and each
// bottom edge lies at 200 - 40 = 160.
TEST_F(LayoutTest, RowsPlaceChildrenInTheirOrder) {
  Rectangle* panel = Create("Panel", root, {500, 200});
  auto* row = panel->object->Add<Row>();
  row->SetPadding({10, 20, 30, 40});
  row->SetSpacing(5);
  Create("A", panel, {50, 60});
  Rectangle* b = Create("B", panel, {70, 80});
  Create("C", panel, {90, 100});
  EXPECT_THAT(Places(panel), ElementsAre(Rect{10, 30, 50, 60}, Rect{65, 30, 70, 80}, Rect{140, 30, 90, 100}));
  b->SetSiblingIndex(0);
  EXPECT_THAT(Places(panel), ElementsAre(Rect{10, 30, 70, 80}, Rect{85, 30, 50, 60}, Rect{140, 30, 90, 100}));
  // An inactive child takes neither room nor spacing: "A" moves to the left edge, though it is
  // still second in the list.
  b->object->SetActive(false);
  EXPECT_EQ(Places(panel)[1], (Rect{10, 30, 50, 60}));
  b->object->SetActive(true);
  row->SetAlign({1, 0});
  EXPECT_THAT(Places(panel),
              ElementsAre(Rect{260, 80, 70, 80}, Rect{335, 100, 50, 60}, Rect{390, 60, 90, 100}));
  // Switched off, it leaves everything where it is.
  row->SetEnabled(false);
  b->SetAnchoredPosition({0, 0});
  EXPECT_EQ(Places(panel)[1].x, 335);
  Scenes::Destroy(b->object);
  row->SetEnabled(true);
  EXPECT_THAT(Places(panel), ElementsAre(Rect{335, 100, 50, 60}, Rect{390, 60, 90, 100}));
}

// Room beyond the preferred sizes is split evenly. Of 310 the spacing leaves 300; once "B" prefers
// 100, the other 200 give each child 100, so "A" has 100 and "B" 200. If the room is too small,
// "B" shrinks, but not below its least width, even if it then sticks out. A value of -1 leaves
// that axis unset.
TEST_F(LayoutTest, ChildrenShareTheRoom) {
  Rectangle* panel = Create("Panel", root, {310, 100});
  auto* row = panel->object->Add<Row>();
  row->SetSpacing(10);
  row->SetFill(true, true);
  Create("A", panel);
  auto* size = Create("B", panel)->object->Add<LayoutSize>();
  EXPECT_THAT(Places(panel), ElementsAre(Rect{0, 0, 150, 100}, Rect{160, 0, 150, 100}));
  size->SetPreferred({100, -1});
  EXPECT_THAT(Places(panel), ElementsAre(Rect{0, 0, 100, 100}, Rect{110, 0, 200, 100}));
  panel->SetWidth(60);
  EXPECT_THAT(Places(panel), ElementsAre(Rect{0, 0, 0, 100}, Rect{10, 0, 50, 100}));
  size->SetLeast({80, -1});
  EXPECT_EQ(Places(panel)[1].width, 80);
  // An ignored child also takes no spacing, which gives "A" the full 60.
  size->SetIgnored(true);
  EXPECT_EQ(Places(panel)[0].width, 60);
}

// Three columns fit exactly: 3 * 70 + 2 * 20 = 250. The fourth cell begins a second row, and the
// fitter makes the panel 2 * 40 + 10 = 90 high.
TEST_F(LayoutTest, GridsFillRows) {
  Rectangle* panel = Create("Panel", root, {250, 500});
  auto* grid = panel->object->Add<Grid>();
  panel->object->Add<SizeFitter>();
  grid->SetCellSize({70, 40});
  grid->SetSpacing({20, 10});
  for (int i = 0; i < 4; i++) Create("Cell", panel);
  EXPECT_THAT(Places(panel), ElementsAre(Rect{0, 0, 70, 40}, Rect{90, 0, 70, 40}, Rect{180, 0, 70, 40},
                                         Rect{0, 50, 70, 40}));
  EXPECT_EQ(panel->Height(), 90);
  grid->SetColumns(2);
  EXPECT_EQ(Places(panel)[3], (Rect{90, 50, 70, 40}));
  // A huge number of columns must not overflow when widths are computed from it; the cells simply
  // stay in one row.
  grid->SetColumns(INT32_MAX);
  EXPECT_EQ(Places(panel)[3].y, 0);
  grid->SetColumns(2);
  Create("Cell", panel);
  Places(panel);
  EXPECT_EQ(panel->Height(), 140);
}

// Heights depend on widths here: the label wraps by the width that the two columns hand down to
// it. Widths must therefore be settled before heights are measured. At 200 the longer text needs
// three lines, at 1000 a single one. The top of "Line" shows the height of "Inner" above it.
TEST_F(LayoutTest, HeightsFollowTexts) {
  Rectangle* list = Create("List", root, {200, 0});
  list->object->Add<Column>()->SetFill(true, false);
  list->object->Add<SizeFitter>();
  Rectangle* inner = Create("Inner", list);
  inner->object->Add<Column>()->SetFill(true, false);
  auto* label = Create("Label", inner)->object->Add<Label>();
  Create("Line", list, {200, 10});
  label->SetText("one");
  Places(list);
  const float line = label->PreferredHeight();
  EXPECT_FLOAT_EQ(list->Height(), line + 10);
  label->SetText("one two three four five");
  EXPECT_FLOAT_EQ(Places(list)[1].y, 3 * line);
  list->SetWidth(1000);
  EXPECT_FLOAT_EQ(Places(list)[1].y, line);
  EXPECT_FLOAT_EQ(list->Height(), line + 10);
}

// What runs at the end of a frame finds everything in its place.
class Reader : public Component {
 public:
  std::vector<float> heights;

 protected:
  void WhenStarted() override { Start(Read()); }

 private:
  // The first part runs as the component starts, before the layout of that frame, and reads the
  // old height 0. The second waits for the end of the same frame and must already find 300, for
  // three items of 100.
  Routine Read() {
    heights.push_back(static_cast<Rectangle*>(transform)->Height());
    co_await FrameEnd();
    heights.push_back(static_cast<Rectangle*>(transform)->Height());
  }
};

TEST_F(LayoutTest, IsSettledAtTheEndOfTheFrame) {
  Rectangle* list = Create("List", root, {200, 0});
  list->object->Add<Column>();
  list->object->Add<SizeFitter>();
  auto* reader = list->object->Add<Reader>();
  for (int i = 0; i < 3; i++) Create("Item", list);
  client.Frame(0.02);
  EXPECT_THAT(reader->heights, ElementsAre(0, 300));
}

// Work counts what the layout has done so far, so differences between two readings show the cost
// of a change.
TEST_F(LayoutTest, LaysOutOnlyWhatHasChanged) {
  // A list of 500 items, each with a row of two labels, in a list.
  Rectangle* outer = Create("Outer", root, {600, 0});
  outer->object->Add<Column>()->SetFill(true, false);
  outer->object->Add<SizeFitter>();
  Rectangle* list = Create("List", outer);
  list->object->Add<Column>()->SetFill(true, false);
  std::vector<Label*> labels;
  for (int i = 0; i < 500; i++) {
    Rectangle* item = Create("Item", list);
    item->object->Add<Row>();
    for (int j = 0; j < 2; j++) labels.push_back(Create("Label", item)->object->Add<Label>());
    // Only the second label of each row gets a text, so those with odd indices decide the height
    // of their rows.
    labels.back()->SetText("text");
  }
  client.Frame(0.02);
  const float line = labels[1]->PreferredHeight();
  EXPECT_NEAR(outer->Height(), 500 * line, 0.5f);

  int64_t before = layout.Work();
  client.Frame(0.02);
  EXPECT_EQ(layout.Work(), before);
  // Neither colour nor scale affects the measured size, so they must not cause any layout work.
  labels[100]->color = Color::Red();
  labels[100]->transform->SetLocalScale({2, 2, 2});
  client.Frame(0.02);
  EXPECT_EQ(layout.Work(), before);

  // This is the label with text in the row of labels[100]. One more line makes 501 in total, and
  // the remaining 499 rows must not be measured again.
  labels[101]->SetText("two\nlines");
  client.Frame(0.02);
  EXPECT_NEAR(outer->Height(), 501 * line, 0.5f);
  // The label, its neighbour and the groups around it, measured and arranged along both axes.
  EXPECT_LT(layout.Work() - before, 30);
}

}  // namespace
}  // namespace engine
