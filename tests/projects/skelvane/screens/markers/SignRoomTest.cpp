#include "projects/skelvane/screens/markers/SignRoom.h"

#include <algorithm>
#include <set>
#include <string>

#include "core/services/ExtensionsBase.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/alerts/SimpleFear.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/screens/hud/ItemBuffInfo.h"
#include "projects/skelvane/screens/markers/HintPanel.h"
#include "projects/skelvane/screens/markers/ItemAlert.h"
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"
#include "projects/skelvane/screens/messages/ItemMessage.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "tests/projects/skelvane/units/UnitMatch.h"
#include "ui/displays/InformerLine.h"

namespace Morvik {
namespace {

// The words may come just after the bubble of a hint.
TEST(HuntSignRoom, AHintLeavesRoomForWordsThatDontShowYet) {
  PlaceMatch match({.map = "scenes.battle.mansion", .battles = 2, .files = PlaceMatch::WithoutScenery()});
  for (auto* thing : match.Client(0).scenes.All<InteractiveSimpleBehaviour>()) {
    if (thing->TypePoint() == "barricade_create") match.Move(0, thing->PointInterest());
  }
  match.Run(2);
  const auto signs = match.Client(0).scenes.All<ItemContextSkelvane>();
  const auto sign = std::ranges::find_if(signs, &ItemContextSkelvane::IsShown);
  ASSERT_TRUE(sign != signs.end() && (*sign)->captionSize->object->IsActive());
  const engine::Rect words =
      match.Client(0).scenes.First<SignRoom>()->AreaOf((*sign)->captionSize->transform->Child(0));
  (*sign)->captionSize->object->SetActive(false);
  const auto& closed = match.Client(0).scenes.First<HintPanel>()->AreasClosedTo(nullptr);
  EXPECT_TRUE(std::ranges::any_of(closed, [&](const engine::Rect& each) {
    return each.Center().DistanceTo(words.Center()) < 2 && each.Size().DistanceTo(words.Size()) < 2;
  }));
}

TEST(HuntSignRoom, TheNameOfAnEffectLiesOverNoOther) {
  HuntMatch match;
  for (const char* buff : {"buffs.sedative", "buffs.stockholm"}) {
    match.Unit(0)->buffs.ActivateBuff(buff, 60, false, true);
    match.Run(0.5);
  }
  auto* room = match.Client(0).scenes.First<SignRoom>();
  const auto icons = match.Client(0).scenes.All<ItemBuffInfo>();
  ASSERT_EQ(icons.size(), 2);
  std::set<const ItemBuffInfo*> named;
  for (int32_t step = 0; step < 80; step++) {
    match.Run(0.25);
    for (const ItemBuffInfo* icon : icons) {
      if (!icon->nameTagSize->object->IsActive()) continue;
      if (named.insert(icon).second) match.Client(0).Picture("effect-name" + std::to_string(named.size()));
      const engine::Rect name = room->AreaOf(icon->nameTagSize->transform->Child(0));
      for (const ItemBuffInfo* other : icons)
        EXPECT_EQ(name.Overlap(room->AreaOf(other->transform)).width, 0) << icon->nameTag->Text();
    }
  }
  EXPECT_EQ(named.size(), 2);
}

TEST(HuntSignRoom, TheSignForATapLeavesThePlaceUnderAMessage) {
  HuntMatch match;
  for (auto* thing : match.Client(0).scenes.All<InteractiveSimpleBehaviour>()) {
    if (thing->TypePoint() == "repair") match.Move(0, thing->TransformInterest()->Position());
  }
  match.Run(0.3);
  match.Client(0).driver.Press(engine::Key::E);
  match.Run(0.5);
  const auto signs = match.Client(0).scenes.All<ItemContextSkelvane>();
  const auto sign = std::ranges::find_if(signs, &ItemContextSkelvane::IsShown);
  ASSERT_NE(sign, signs.end());
  auto* tap = As<engine::Rectangle>((*sign)->miniGameBgr->transform);
  tap->object->SetActive(true);
  match.Run(0.1);
  auto* room = match.Client(0).scenes.First<SignRoom>();
  const engine::Vector2 place = tap->AnchoredPosition();
  engine::Transform* map = match.Client(0).driver.Find("Hud(Clone)/Corner/Map")->transform;
  map->SetPosition(tap->Position());
  match.Run(0.1);
  EXPECT_FALSE(room->IsCovered(room->AreaOf(tap)));
  map->SetPosition({});
  match.Run(0.1);
  EXPECT_EQ(tap->AnchoredPosition(), place);
}

TEST(HuntSignRoom, NewsNeverLieUnderThePortraits) {
  HuntMatch match;
  ExtensionsBase::Reaction(StaticType::UI, Message::InformerShow,
                           InformerLine{.textKey = "match_last_ally", .color = {}, .seconds = 3}.Payload());
  auto* room = match.Client(0).scenes.First<SignRoom>();
  const float portraits = room->AreaOf(match.Client(0).driver.Find("Faces/Survivors")->transform->Child(0)).x;
  for (int32_t step = 0; step < 30; step++) {
    match.Run(0.02);
    const auto lines = match.Client(0).scenes.All<ItemMessage>();
    ASSERT_EQ(lines.size(), 1);
    EXPECT_LE(room->AreaOf(lines[0]->transform).Max().x, portraits);
  }
}

// In the middle of the screen it would seem to mean whatever it lies on.
TEST(HuntSignRoom, APrisonersCryPointsOutOfTheEdgeOfANewHuntersScreen) {
  UnitMatch match({.characters = {"units.garik"}, .battles = 2});
  match.Unit(0)->ChangeAbilitySettings(SettingName::Perception,
                                       UnitMatch::MakeStats({{SettingName::Perception, 60}}), true);
  for (SimpleAlert* each : match.Client(0).scenes.All<SimpleAlert>()) each->StopAllRoutines();
  match.Run(5);
  match.Imprison(1);
  const engine::Vector3 cage = match.CageOf(1)->Transform()->Position();
  auto* room = match.Client(0).scenes.First<SignRoom>();
  const engine::Vector2 screen = As<engine::Rectangle>(room->transform)->Size();
  int32_t pictures = 0;
  for (const engine::Vector3& way :
       {engine::Vector3{-1, 0, 0}, {0, 0, -1}, {0, 0, 1}, {-0.7f, 0, -0.7f}, {-0.7f, 0, 0.7f}}) {
    match.Move(0, cage + way * 20);
    match.Run(8);
    match.Unit(1)->object->GetBelow<SimpleFear>(true)->OnAlert()(true);
    match.Run(1);
    const auto signs = match.Client(0).scenes.All<ItemAlert>();
    const auto sign = std::ranges::find_if(signs, [](ItemAlert* each) { return each->ShownNoise(); });
    ASSERT_NE(sign, signs.end());
    match.Client(0).Picture("prisoner" + std::to_string(pictures++));
    EXPECT_TRUE((*sign)->directionalArrows[0]->object->IsActive());
    EXPECT_TRUE((*sign)->IsNameShown());
    const engine::Vector2 icon = room->AreaOf((*sign)->alertIcon->transform).Center();
    const engine::Vector2 arrow = room->AreaOf((*sign)->directionalArrows[0]->transform).Center();
    EXPECT_GT(arrow.DistanceTo(screen / 2), icon.DistanceTo(screen / 2)) << "it points outwards";
    EXPECT_GT(icon.DistanceTo(screen / 2), 300);
    EXPECT_FALSE(room->IsCovered(room->AreaOf((*sign)->crier)));
    match.Move(0, cage + way * 4);
    match.Run(1.5);
    EXPECT_FALSE((*sign)->IsNameShown()) << "he sees the cage";
  }
}

}  // namespace
}  // namespace Morvik
