/*
 * Plays hunts with simulated clients and checks where signs land on the screen, so that hints,
 * effect names, messages and noise signs don't cover each other. Transforms are turned into
 * rectangles by AreaOf of the SignRoom of client 0, which lets places from different parts of the
 * interface be compared. Where the layout has to react to a change, match.Run gives it frames
 * before anything is measured. The noise tests share a fixture that quiets the alerts, puts the
 * hunter at the origin and starts noises by hand.
 */
#include "projects/skelvane/screens/markers/SignRoom.h"

#include <algorithm>
#include <set>
#include <string>
#include <vector>

#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/alerts/SimplePain.h"
#include "projects/skelvane/screens/hud/ItemBuffInfo.h"
#include "projects/skelvane/screens/markers/HintPanel.h"
#include "projects/skelvane/screens/markers/ItemAlert.h"
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/messages/ItemMessage.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "tests/projects/skelvane/units/UnitMatch.h"
#include "ui/displays/InformerLine.h"

namespace Morvik {
namespace {

// The words may come just after the bubble of a hint.
TEST(HuntSignRoom, AHintLeavesRoomForWordsThatDontShowYet) {
  PlaceMatch match({.map = "scenes.battle.mansion", .battles = 2, .files = PlaceMatch::WithoutScenery()});
  // If the map has several such points, the last one found decides where the player ends up.
  for (auto* thing : match.Client(0).scenes.All<InteractiveSimpleBehaviour>()) {
    if (thing->TypePoint() == "barricade_create") match.Move(0, thing->PointInterest());
  }
  match.Run(2);
  const auto signs = match.Client(0).scenes.All<ItemContextSkelvane>();
  const auto sign = std::ranges::find_if(signs, &ItemContextSkelvane::IsShown);
  // The iterator must be checked before it is followed. The words have to be visible here as well,
  // or the area measured next would not be that of words on display.
  ASSERT_TRUE(sign != signs.end() && (*sign)->captionSize->object->IsActive());
  const engine::Rect words =
      match.Client(0).scenes.First<SignRoom>()->AreaOf((*sign)->captionSize->transform->Child(0));
  (*sign)->captionSize->object->SetActive(false);
  // No frame runs between hiding the words and this question, so the panel has to count the room
  // of hidden words too.
  const auto& closed = match.Client(0).scenes.First<HintPanel>()->AreasClosedTo(nullptr);
  // Centre and size may each be off by less than 2, which allows for rounding but not for another
  // area nearby.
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
  // 80 steps of 0.25 seconds watch the icons for 20 seconds, since the names come and go at
  // different times.
  for (int32_t step = 0; step < 80; step++) {
    match.Run(0.25);
    for (const ItemBuffInfo* icon : icons) {
      if (!icon->nameTagSize->object->IsActive()) continue;
      // The insertion succeeds once per icon, so a picture is taken when its name first appears.
      if (named.insert(icon).second) match.Client(0).Picture("effect-name" + std::to_string(named.size()));
      const engine::Rect name = room->AreaOf(icon->nameTagSize->transform->Child(0));
      // The icon itself is among the others, so a name may not lie over its own icon either.
      for (const ItemBuffInfo* other : icons)
        EXPECT_EQ(name.Overlap(room->AreaOf(other->transform)).width, 0) << icon->nameTag->Text();
    }
  }
  // Without this the test would also pass if no name had ever been shown, as the overlaps are
  // checked for active names alone.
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
  // The sign is switched on by hand, so the test need not wait for the moment when the game asks
  // for a tap.
  tap->object->SetActive(true);
  match.Run(0.1);
  auto* room = match.Client(0).scenes.First<SignRoom>();
  // Remembered before anything covers the sign; the last check compares against it.
  const engine::Vector2 place = tap->AnchoredPosition();
  engine::Transform* map = match.Client(0).driver.Find("Hud(Clone)/Corner/Map")->transform;
  // The map plays the part of the message: laid right on the sign, it forces the sign to look for
  // another place.
  map->SetPosition(tap->Position());
  match.Run(0.1);
  EXPECT_FALSE(room->IsCovered(room->AreaOf(tap)));
  map->SetPosition({});
  match.Run(0.1);
  // The sign has to come back to exactly where it was, not just to some free place, once nothing
  // covers it.
  EXPECT_EQ(tap->AnchoredPosition(), place);
}

TEST(HuntSignRoom, NewsNeverLieUnderThePortraits) {
  HuntMatch match;
  ExtensionsBase::Reaction(StaticType::UI, Message::InformerShow,
                           InformerLine{.textKey = "match_last_ally", .color = {}, .seconds = 3}.Payload());
  auto* room = match.Client(0).scenes.First<SignRoom>();
  const float portraits = room->AreaOf(match.Client(0).driver.Find("Faces/Survivors")->transform->Child(0)).x;
  // 30 short steps cover the first 0.6 seconds, so the line is also checked while it is still
  // appearing and not just where it comes to rest.
  for (int32_t step = 0; step < 30; step++) {
    match.Run(0.02);
    const auto lines = match.Client(0).scenes.All<ItemMessage>();
    ASSERT_EQ(lines.size(), 1);
    // The right edge of the line may touch the left edge of the portraits but not pass it.
    EXPECT_LE(room->AreaOf(lines[0]->transform).Max().x, portraits);
  }
}

// Sets up a hunter who can perceive noises and gives the tests the means to start one at a chosen
// place and get its sign.
class NoisesOfANewHunter : public testing::Test {
 protected:
  static constexpr int32_t hunter = 0, survivor = 1;

  NoisesOfANewHunter() {
    match.Unit(hunter)->ChangeAbilitySettings(SettingName::Perception,
                                              UnitMatch::MakeStats({{SettingName::Perception, 60}}), true);
    match.Teach(hunter, "ability.maniac.miniGame.alertMan");
    match.Run(0.5);
    // Stopped alerts don't sound by themselves, so the signs come from the noises a test starts.
    // The wait of 5 seconds below leaves time for what was already heard to pass.
    for (SimpleAlert* each : match.Client(0).scenes.All<SimpleAlert>()) each->StopAllRoutines();
    match.Move(hunter, {0, 0, 0});
    match.Run(5);
  }

  // The sign of a noise that begins now.
  ItemAlert* Hear(SimpleAlert* noise) {
    // Ending the noise first lets the same alert begin anew, as tests call this repeatedly for one
    // alert. The sign is then found by the noise it shows; the result is null if there is none, so
    // callers check it before use.
    noise->OnAlertStop()();
    noise->OnAlert()(true);
    const auto signs = match.Client(0).scenes.All<ItemAlert>();
    const auto sign = std::ranges::find(signs, noise, &ItemAlert::ShownNoise);
    return sign == signs.end() ? nullptr : *sign;
  }
  SimpleAlert* Cry() { return match.Unit(survivor)->object->GetBelow<SimplePain>(true); }

  // A direction turned by an angle in degrees from straight ahead about the upward axis. Its
  // length is 1 and the hunter stands at the origin, so Way(45) * 30 is a place 30 away from him.
  static engine::Vector3 Way(float angle) {
    return engine::Quaternion::AngleAxis(angle, engine::Vector3::Up()) * engine::Vector3::Forward();
  }

  // Must stay the first of these members: the ones below are initialised from it, in the order of
  // their declaration.
  UnitMatch match{{.characters = {"units.garik"}, .battles = 2}};
  SignRoom* room = match.Client(0).scenes.First<SignRoom>();
  ObjectivePointer* arrow = match.Client(0).scenes.First<ObjectivePointer>();
  SimpleAlert* repair = match.Client(0)
                            .Make(R"({"SimpleAlert": {"id": "repair", "probability": [0, -1, 1]}})")
                            ->Get<SimpleAlert>();
};

// In the middle of the screen they would seem to mean whatever they lie on.
TEST_F(NoisesOfANewHunter, PointOutOfTheEdgeOfHisScreen) {
  const engine::Vector2 middle = As<engine::Rectangle>(room->transform)->Size() / 2;
  // The arrow is led away from the four directions tried below, because a noise where the arrow
  // leads has its sign hidden.
  match.Move(survivor, {-20, 0, -20});
  ASSERT_TRUE(arrow->FollowSurvivor(match.Id(survivor)));
  for (float angle = 0; angle < 180; angle += 45) {
    repair->transform->SetPosition(Way(angle) * 30);
    const ItemAlert* sign = Hear(repair);
    ASSERT_TRUE(sign);
    match.Run(1);
    const engine::Vector2 icon = room->AreaOf(sign->alertIcon->transform).Center();
    const engine::Vector2 tip = room->AreaOf(sign->directionalArrows[0]->transform).Center();
    EXPECT_TRUE(sign->directionalArrows[0]->object->IsActive());
    EXPECT_EQ(sign->alpha->alpha, 1) << angle;
    EXPECT_GT(tip.DistanceTo(middle), icon.DistanceTo(middle)) << "it points outwards";
    EXPECT_GT(icon.DistanceTo(middle), 300);
    // The same noise goes on but is now 4 away instead of 30, so its sign has to vanish without
    // the noise being stopped.
    repair->transform->SetPosition(Way(angle) * 4);
    match.Run(0.1);
    EXPECT_EQ(sign->alpha->alpha, 0) << "he sees where it comes from";
  }
}

TEST_F(NoisesOfANewHunter, NeverLieUnderACryOrItsName) {
  int32_t seen = 0, hidden = 0;
  for (float angle = 0; angle < 360; angle += 30) {
    repair->transform->SetPosition(Way(angle) * 30);
    // The survivor cries 25 degrees to one side of the noise or 10 to the other, close enough for
    // the two signs to compete for the same stretch of the edge.
    for (const float aside : {-25.0f, 10.0f}) {
      match.Move(survivor, Way(angle + aside) * 20);
      ASSERT_TRUE(arrow->FollowSurvivor(match.Id(survivor)));
      match.Run(0.5);
      const ItemAlert *noise = Hear(repair), *cry = Hear(Cry());
      ASSERT_TRUE(noise && cry) << angle;
      match.Run(1);
      // Hiding the noise is a valid way out when there is no room. Such rounds are counted, and
      // the end of the test demands both outcomes, so the overlap check can't be skipped
      // throughout.
      if (noise->alpha->alpha == 0) {
        hidden++;
        continue;
      }
      seen++;
      const engine::Rect icon = room->AreaOf(noise->alertIcon->transform);
      std::vector parts = {room->AreaOf(cry->timeLeft->transform)};
      if (cry->IsNameShown()) parts.push_back(room->AreaOf(cry->crier));
      for (const engine::Rect& part : parts) {
        // Touching edges are tolerated: a common strip of 0.5 by 40 passes, one of 3 by 3 fails.
        const engine::Vector2 common = part.Overlap(icon).Size();
        EXPECT_FALSE(common.x > 1 && common.y > 1) << angle << ", " << aside;
      }
    }
  }
  EXPECT_TRUE(seen > 0 && hidden > 0) << seen;
}

TEST_F(NoisesOfANewHunter, FromOneDirectionHaveOneSign) {
  auto* other = match.Client(0)
                    .Make(R"({"SimpleAlert": {"id": "other", "probability": [0, -1, 1]}})")
                    ->Get<SimpleAlert>();
  match.Move(survivor, {-20, 0, 0});
  ASSERT_TRUE(arrow->FollowSurvivor(match.Id(survivor)));
  match.Run(0.5);
  repair->transform->SetPosition({30, 0, 0});
  // Seen from the origin, the second noise is about 2 degrees beside the first at 1 aside, and
  // about 40 degrees at 25 aside.
  for (const float aside : {1.0f, 25.0f}) {
    other->transform->SetPosition({30, 0, aside});
    // The order matters: when both come from one direction, the sign of the later noise stays and
    // the earlier one is hidden.
    const ItemAlert *older = Hear(repair), *newer = Hear(other);
    ASSERT_TRUE(older && newer);
    match.Run(0.5);
    EXPECT_EQ(newer->alpha->alpha, 1);
    EXPECT_EQ(older->alpha->alpha, aside > 1 ? 1 : 0);
  }
}

TEST_F(NoisesOfANewHunter, HaveNoSignWhereHisArrowLeads) {
  match.Move(survivor, {20, 0, 0});
  match.Move(2, {-20, 0, 0});
  repair->transform->SetPosition({20, 0, 0});
  // The noise stays where the survivor stands. Following him hides its sign; following the other
  // prey, on the opposite side, brings it back.
  for (const int32_t prey : {survivor, 2}) {
    ASSERT_TRUE(arrow->FollowSurvivor(match.Id(prey)));
    match.Run(0.5);
    const ItemAlert* sign = Hear(repair);
    ASSERT_TRUE(sign);
    match.Run(0.5);
    EXPECT_EQ(sign->alpha->alpha, prey == survivor ? 0 : 1);
  }
}

TEST_F(NoisesOfANewHunter, TellOfNoPrisoner) {
  match.Imprison(survivor);
  match.Move(hunter, match.PlaceOf(survivor) + engine::Vector3{-20, 0, 0});
  match.Run(0.5);
  // Here no sign is assigned at all, unlike the tests above where a sign exists but is
  // transparent.
  EXPECT_FALSE(Hear(Cry()));
  // Just this value changes between the two cries, so it alone accounts for the sign that now
  // appears.
  HuntMatch::Game()->hunts.GetData<DataLong>()->Set(12);
  match.Run(0.5);
  const ItemAlert* sign = Hear(Cry());
  ASSERT_TRUE(sign);
  match.Run(0.5);
  EXPECT_TRUE(sign->IsNameShown()) << "he knows his trade";
}

}  // namespace
}  // namespace Morvik
