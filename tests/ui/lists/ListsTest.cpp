/*
 * Checks how lists are filled, snapped and laid out, and how a plate follows an object of the
 * world. The fixture supplies item files and a container of five records, so the expected order
 * and places come from the JSON below and not from game content. A noting item writes down its own
 * life cycle, which turns the order of calls into one string to compare. The remaining tests set
 * up a strip, a grid or a camera and compare positions and sizes with worked numbers.
 */
#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "core/helpers/ExtensionMethods.h"
#include "data/records/Data.h"
#include "data/references/IReference.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/layout/Grid.h"
#include "engine/ui/widgets/ScrollView.h"
#include "tests/ui/UiTest.h"
#include "ui/lists/DragSnapper.h"
#include "ui/lists/ItemContext.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/PanelCollection.h"
#include "ui/lists/UTItem.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

namespace {

using testing::ElementsAre;

// Adds a word to notes at each step of its life, so one string shows the order of calls. "on a0
// started again" means: enabled, initialized with reference a at place 0, started, then
// initialized once more without a reference.
class NotingItem : public ListItem {
 public:
  std::string notes;
  void Initialize(const Params& parameters) override {
    // The reference comes either through a record or directly in the parameters, which lets one
    // item serve both kinds of collection. If there is neither, the call counts as a mere refresh.
    Data* record = parameters.Get<Data>();
    IReference* reference = record ? record->Reference() : parameters.Get<IReference>();
    notes += reference ? reference->Id() + std::to_string(parameters.Get<int32_t>()) : " again";
  }

 protected:
  void WhenEnabled() override { notes += "on "; }
  void WhenStarted() override { notes += " started"; }
};
ENGINE_TYPE(NotingItem)

class ListsTest : public UiTest {
 protected:
  // The records are out of order on purpose, and b is marked as not drawn. ItemOfferView carries a
  // NotingItem, while ItemCube has no item component at all, which one of the tests needs.
  ListsTest()
      : UiTest({.files = {{"UI/Items/ItemType/ItemOfferView.json", R"({"Rectangle": {}, "NotingItem": {}})"},
                          {"UI/Items/ItemType/ItemCube.json", R"({"Rectangle": {}})"},
                          {"SystemInstantiator/ReferencesContainer.json",
                           R"({"template": "common:SystemInstantiator/ReferencesContainer",
                              "ReferencesContainer": {"longs": {"items": [{"id": "e", "order": 5}, {"id": "a", "order": 1},
                              {"id": "b", "order": 2, "draw": false}, {"id": "c", "order": 3}, {"id": "d", "order": 4}]}}})"}}}) {
  }
};

TEST_F(ListsTest, DrawRecordsInTheirOrderWithTheirPlaces) {
  for (std::string kind : {"Datas", "Refs"}) {
    auto* list = Make<PanelCollection>(
        kind,
        R"("PanelCollection": {"itemsParent": ".", "referenceType": "Longs", "itemType": "ItemRankView", "collectionType": ")" +
            kind + "\"}");
    list->UpdateAll();
    std::vector<std::string> notes;
    for (NotingItem* item : list->object->GetAllBelow<NotingItem>()) notes.push_back(item->notes);
    // Sorted by order the places are a 0, b 1, c 2, d 3 and e 4. Leaving out b does not close the
    // gap, so c still gets 2. The " again" comes from UpdateAll, which refreshes the existing
    // items instead of making new ones.
    EXPECT_THAT(notes, ElementsAre("on a0 started again", "on c2 started again", "on d3 started again",
                                   "on e4 started again"));
  }
}

TEST_F(ListsTest, WhatCannotBeMadeIsReported) {
  // Three failures end in a message: an item type without a file, a file without an item
  // component, and a collection without a parent for its items. The first two also return null.
  // Asking for the wrong item class throws instead.
  engine::ExpectedError noPath("Path 'UI/Items/ItemType/ItemDevLevel' is not found"),
      noItem("Type of 'IItems' in path"), noParent("Items Parent is NULL");
  EXPECT_EQ(ExtensionMethods::Create(UIItemType::ItemDevLevel, ui->transform), nullptr);
  EXPECT_EQ(ExtensionMethods::Create(UIItemType::ItemCube, ui->transform), nullptr);
  EXPECT_THROW(ExtensionMethods::Create<UTItem>(UIItemType::ItemOfferView, ui->transform),
               engine::InvalidCast);
  Make("List", R"("PanelCollection": {})");
}

TEST_F(ListsTest, SnapToTheMiddleOrAnEnd) {
  auto* snapper = Make<DragSnapper>(
      "Strip",
      R"("ScrollView": {"content": "Content"}, "DragSnapper": {"itemCount": 10}, "children": {"Content": {"Rectangle": {"size": [1000, 100]}}})");
  // The numbers fit ten elements of 100 and a view 375 wide, which leaves 625 to scroll. The
  // middle of item 5 lies at 550, so the position is (550 - 187.5) / 625 = 0.58. For item 1 the
  // result is below 0 and for item 8 above 1, so both are clamped to an end.
  for (auto [item, position] : {std::pair{5, 0.58f}, {7, 0.9f}, {1, 0.0f}, {0, 0.0f}, {8, 1.0f}}) {
    snapper->SetItem(item);
    driver.Wait(0.2);
    EXPECT_NEAR(snapper->scrollRect->HorizontalPosition(), position, 1e-4) << item;
    EXPECT_TRUE(snapper->EndSnap());
  }
  // In a paused game too.
  engine::Client::Current().clock.SetScale(0);
  snapper->SetItem(5);
  driver.Wait(0.2);
  EXPECT_NEAR(snapper->scrollRect->HorizontalPosition(), 0.58f, 1e-4);
  engine::Client::Current().clock.SetScale(1);
  // Brings the strip to its right end, so that reaching 0 for item 2 below takes a real movement.
  snapper->SetItem(8);
  driver.Wait(0.2);
  // No element in the middle leaves a hole at an end.
  snapper->elementSize = 7.5f;
  // Counted in elements, half the view is now 3.75 and 2.5 remain to scroll. Item 2 gives 2.5 -
  // 3.75, below 0; item 7 gives 3.75 / 2.5, above 1.
  for (auto [item, position] : {std::pair{2, 0.0f}, {7, 1.0f}}) {
    snapper->SetItem(item);
    driver.Wait(0.2);
    EXPECT_NEAR(snapper->scrollRect->HorizontalPosition(), position, 1e-4) << item;
  }
  // All elements fit into the view.
  for (float elementSize : {10.0f, 12.0f}) {
    // With ten items, a view of 10 or 12 elements leaves nothing to scroll. The strip stays at 1,
    // where item 7 left it, and the target is a plain 0 rather than a division by zero.
    snapper->elementSize = elementSize;
    snapper->SetItem(5);
    driver.Wait(0.2);
    EXPECT_NEAR(snapper->scrollRect->HorizontalPosition(), 1, 1e-4);
    EXPECT_EQ(snapper->GetTargetPosition(), 0);
  }
}

TEST_F(ListsTest, GridCellsFillTheWidthOrTheRows) {
  const std::string grid =
      R"("Rectangle": {"size": [1000, 400]}, "Grid": {"columns": 3, "spacing": [20, 10], "padding": [10, 10, 0, 0]}, )";
  // 306.67 is (1000 - 10 - 10 - 3 * 20) / 3, with one gap taken off per column. The height is
  // compared although the width was computed, because the cells are square.
  EXPECT_NEAR(Make<engine::Grid>("Wide", grid + R"("GridAutoLayout": {"gridLayout": "."})")->CellSize().y,
              306.67, 0.01);
  // Two rows of 306.67 would not fit into a height of 400, so here the rows limit the cell and its
  // width follows.
  EXPECT_EQ(Make<engine::Grid>("Low", grid + R"("GridAutoLayout": {"gridLayout": ".", "maxRows": 2})")
                ->CellSize()
                .x,
            196);
}

// A main camera with just enough behaviour for a plate to project its target. Its Camera component
// is added on the first request and reused afterwards.
class CameraOfTheTest : public StaticBehaviour, public virtual IMainCamera {
 public:
  // The return type is qualified because the method of the same name hides the type inside the
  // class. Before "::" in the body only types and namespaces are looked up, so the short name
  // works there.
  Morvik::StaticType StaticType() override { return StaticType::MainCamera; }
  ICameraEffecter* Effecter() override { return nullptr; }
  engine::Camera* Camera() override { return ExtensionMethods::GetOrAdd<engine::Camera>(object); }
  engine::Transform* Transform() override { return transform; }
  engine::Vector3 PointFromCamera() override { return {}; }
  void SetTarget(engine::Transform*) override {}
};

TEST_F(ListsTest, APlateJumpsToAFarTargetAndGlidesToANearOne) {
  engine::SceneObject::Create("Camera")->Add<CameraOfTheTest>();
  ui->canvas->SetScaleFactor(2);
  auto* plate = Make<ItemContext>("Plate", R"("Group": {}, "ItemContext": {"canvasGroup": "."})");
  engine::Transform* target = engine::SceneObject::Create("Target")->transform;
  target->SetPosition({0, -1, 10});
  plate->SetTarget(target);
  driver.Wait(0.06);
  // The target is straight ahead of the camera, so the plate jumps to the middle: 540 of 1080
  // pixels, divided by the canvas scale of 2, is 270. It is still fading in at this moment.
  EXPECT_NEAR(plate->rectTransform->AnchoredPosition().x, 270, 0.1);
  EXPECT_NEAR(plate->canvasGroup->alpha, 0.937, 0.001);

  target->Move({1, 0, 0});  // 83.1 units to the right
  driver.Frame();
  // The 83.1 fits a view of 60 degrees on a screen 1920 high: at distance 10 half the height is
  // 5.77 world units for 960 pixels, so one unit is 166.3 pixels or 83.1 on the canvas. One frame
  // covers 0.3 of that way.
  EXPECT_NEAR(plate->rectTransform->AnchoredPosition().x, 270 + 83.1 * 0.3, 0.1);
  plate->SetTarget(nullptr);
  EXPECT_FALSE(driver.IsActive("Plate"));
}

}  // namespace

}  // namespace Morvik
