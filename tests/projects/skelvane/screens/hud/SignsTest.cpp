#include "core/helpers/ExtensionMethods.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/screens/hud/ItemQuestView.h"
#include "projects/skelvane/screens/markers/ItemContextPlayerSkelvane.h"
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/markers/SignRoom.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"

namespace Morvik {
namespace {

TEST(HuntSigns, ThatOfAThingSaysWhatAPressDoesAndTheArrowStandsBeyondIt) {
  PlaceMatch match({.map = "scenes.battle.mansion", .battles = 2, .files = PlaceMatch::WithoutScenery()});
  for (auto* thing : match.Client(0).scenes.All<InteractiveSimpleBehaviour>()) {
    if (thing->TypePoint() != "barricade_create") continue;
    match.Move(0, thing->PointInterest());
    break;
  }
  match.Run(2);
  auto* room = match.Client(0).scenes.First<SignRoom>();
  std::vector<ItemContextSkelvane*> signs = match.Client(0).scenes.All<ItemContextSkelvane>();
  std::erase_if(signs, [](auto* sign) { return !sign->IsShown(); });
  ASSERT_EQ(signs.size(), 1);
  EXPECT_TRUE(signs[0]->captionSize->object->IsActive());
  EXPECT_EQ(signs[0]->caption->Text(), ExtensionMethods::Translate("actions.barricade.build.label.offer"));

  const auto* pointer = match.Client(0).scenes.First<ObjectivePointer>();
  ASSERT_TRUE(pointer->pointer->object->IsActive());
  for (engine::Image* part : pointer->painted) {
    const engine::Vector2 middle = room->AreaOf(part->transform).Center();
    EXPECT_FALSE(room->AreaOf(signs[0]->transform).Contains(middle)) << part->object->name;
  }
}

TEST(HuntSigns, NoNameShowsUnderTheListOfObjectives) {
  HuntMatch match;
  match.Move(1, match.Unit(0)->Transform()->Position() + engine::Vector3{3, 0, 0});
  match.Run(0.5);
  const ItemContextPlayerSkelvane* label = nullptr;
  for (auto* each : match.Client(0).scenes.All<ItemContextPlayerSkelvane>()) {
    if (each->userName->Text() == match.Unit(1)->Name()) label = each;
  }
  ASSERT_TRUE(label && label->nameBgr->object->IsActive());
  auto* list = As<engine::Rectangle>(match.Client(0).scenes.First<ItemQuestView>()->transform->Parent());
  list->SetPosition(list->Position() + label->nameBgr->transform->Position() - list->Child(0)->Position());
  match.Run(0.2);
  EXPECT_FALSE(label->nameBgr->object->IsActive());
}

}  // namespace
}  // namespace Morvik
