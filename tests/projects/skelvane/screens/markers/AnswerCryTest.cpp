/*
 * Checks when a hunter may answer a survivor's cry with a charge, and what the sign of the cry
 * shows meanwhile. The fixture gives him the ability and silences the alerts' own routines; a test
 * then calls Begin to clear the last round, Cry to raise a sign, lets the match run, and Press to
 * answer it. Whether he charges is read from his Autopilot condition. The last test does the same
 * for a survivor, with a match of its own.
 */
#include <algorithm>

#include "engine/device/Input.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/alerts/SimpleFear.h"
#include "projects/skelvane/alerts/SimplePain.h"
#include "projects/skelvane/match/MatchNews.h"
#include "projects/skelvane/screens/markers/ItemAlert.h"
#include "projects/skelvane/screens/markers/ItemContextPlayerSkelvane.h"
#include "projects/skelvane/screens/markers/SignRoom.h"
#include "tests/projects/skelvane/map/MapMatch.h"
#include "units/controllers/PlayerState.h"
#include "units/controllers/UnitCondition.h"

namespace Morvik {
namespace {

// A hunter hears a survivor 10 metres away.
class AnswerCry : public testing::Test {
 protected:
  static constexpr int32_t hunter = 0, survivor = 1;
  static constexpr double shown = 6, reaction = 0.5;  // seconds

  AnswerCry() {
    match.Give(hunter, "ability.maniac.miniGame.alertMan",
               {{SettingName::Spending, 0.5f}, {SettingName::Accelerate, 1.5f}});
    match.Run(0.5);
    // Cries shall come when a test asks for them, not from routines that are still running.
    for (SimpleAlert* each : match.Client(0).scenes.All<SimpleAlert>()) each->StopAllRoutines();
    match.Run(5);
  }

  void Cry(int32_t who = survivor) { match.Unit(who)->object->GetBelow<SimplePain>(true)->OnAlert()(true); }

  // Until nothing is left of the last cry and its answer.
  void Begin() {
    // Out of the way for 7 seconds, one more than a sign is shown, so that no old sign or charge
    // reaches into the next round. Then the two stand at -15 and -5, which makes the 10 metres.
    match.Move(survivor, {25, 0, 25});
    match.Run(shown + 1);
    match.Move(hunter, {-15, 0, 0});
    match.Move(survivor, {-5, 0, 0});
    match.Run(0.1);
    ASSERT_FALSE(Charges());
  }

  void Press(engine::Key key = engine::Key::F) {
    auto& input = match.Client(0).Of<engine::Input>();
    input.Press(key);
    // The key stays down for a moment, so that the match runs with it pressed before it is
    // released.
    match.Run(0.05);
    input.Release(key);
  }

  bool Charges() { return match.Unit(hunter)->HasCondition({UnitCondition::Autopilot}); }

  // Finds the sign that can be pressed, or null. A sign that merely shows a noise isn't found.
  ItemAlert* Sign() {
    const auto signs = match.Client(0).scenes.All<ItemAlert>();
    const auto shown = std::ranges::find_if(signs, &ItemAlert::IsButton);
    return shown == signs.end() ? nullptr : *shown;
  }

  MapMatch match{{.characters = {"units.garik"}}};
};

TEST_F(AnswerCry, APressCountsAtEachMomentUntilHalfASecondAfterItsSign) {
  // The sign lasts 6 seconds and a press counts for 0.5 more: one at 6.4 still starts the charge,
  // one at 6.6 doesn't.
  for (const double time :
       {0.05, 3.0, shown - 1, shown - 0.1, shown + 0.1, shown + reaction - 0.1, shown + reaction + 0.1}) {
    for (const engine::Key key : {engine::Key::F, engine::Key::Primary}) {
      Begin();
      Cry();
      match.Run(0.05);
      ASSERT_TRUE(Sign());
      // Corners 0 and 2 are opposite, so half their sum is the button's middle. The mouse must be
      // there for the Primary key, and it is placed while the sign still exists.
      const auto corners = As<engine::Rectangle>(Sign()->button->transform)->WorldCorners();
      match.Client(0).Of<engine::Input>().MoveMouse(((corners[0] + corners[2]) * 0.5f).XY());
      match.Run(time - 0.05);
      Press(key);
      EXPECT_EQ(Charges(), time < shown + reaction) << time << ' ' << Value(key).ToText();
    }
  }
}

TEST_F(AnswerCry, APressDuringABlowCountsOnceThatIsOver) {
  const auto strikes = [&] { return match.Unit(hunter)->HasCondition({UnitCondition::Attack}); };
  int32_t victim = survivor;
  for (const double time : {0.05, 0.35, 0.65}) {  // of the 0.8 seconds that a blow takes
    Begin();
    // Someone else each time, units 2, 3 and 4, a metre from the hunter, while unit 1 stays away
    // to cry.
    match.Move(++victim, {-14, 0, 0});
    match.RunUntil("he strikes", strikes, 2);
    Cry();
    match.Run(time);
    // The press must fall into the blow, or the round would prove nothing.
    ASSERT_TRUE(strikes() && Sign());
    Press();
    match.TimeUntil([&] { return Charges(); }, 1);
    EXPECT_TRUE(Charges()) << time << ": he goes on to strike";
    // Begin moves just the hunter and unit 1, so this one would stay within his reach.
    match.Move(victim, {25, 0, 0});
  }
}

// Or he would run past her.
TEST_F(AnswerCry, AChargeAtWhoeverLiesAtHisFeetIsOverAtOnce) {
  match.Wound(survivor, 1000);
  Begin();
  Cry();
  match.Run(0.1);
  EXPECT_TRUE(Sign());
  // She lies at -5, so he is now 0.6 metres away.
  match.Move(hunter, {-5.6f, 0, 0});
  match.Run(0.1);
  EXPECT_FALSE(Sign()) << "he can carry her away";
  Press();
  match.Run(0.3);
  EXPECT_FALSE(Charges());
  // He must not have left his place, not even for a charge that was over before the check.
  EXPECT_LT(match.Unit(hunter)->transform->Position().DistanceTo({-5.6f, 0, 0}), 0.5f);
}

// Or he would run into the cage.
TEST_F(AnswerCry, NoPrisonersCryCallsForACharge) {
  Begin();
  auto* fear = match.Unit(survivor)->object->GetBelow<SimpleFear>(true);
  fear->OnAlert()(true);
  match.Run(0.1);
  EXPECT_TRUE(Sign());
  // Copied before her state changes, as the icon is compared with the new one below.
  const std::string sign = fear->Icon();
  match.Unit(survivor)->SetState(PlayerState::Imprisoned);
  match.Run(0.1);
  EXPECT_FALSE(Sign());
  EXPECT_NE(fear->Icon(), sign);
}

TEST_F(AnswerCry, APrisonersSignGoesOnceHeIsFreeOrDead) {
  const auto isShown = [&] {
    const auto signs = match.Client(0).scenes.All<ItemAlert>();
    // Asks for a shown noise instead of using Sign, because a prisoner's sign is no button.
    return std::ranges::any_of(signs, [](ItemAlert* sign) { return sign->ShownNoise() != nullptr; });
  };
  for (const PlayerState fate : {PlayerState::Injured, PlayerState::Dead}) {
    Begin();
    match.Unit(survivor)->SetState(PlayerState::Imprisoned);
    Cry();
    match.Run(0.1);
    EXPECT_TRUE(isShown());
    match.Unit(survivor)->SetState(fate);
    match.Run(0.1);
    EXPECT_FALSE(isShown()) << Value(fate).ToText();
  }
}

TEST_F(AnswerCry, OneFromBehindADoorThatStopsHimSaysSo) {
  Begin();
  Cry();
  match.Run(0.1);
  // Kept, since Sign gives null once the door has taken the button away, and the text is read
  // after that.
  ItemAlert* sign = Sign();
  ASSERT_TRUE(sign);
  EXPECT_EQ(sign->crier->Text(), MatchNews::NameOf(match.Unit(survivor)));
  // A wall at -13.5, between the hunter at -15 and the survivor at -5, and 40 long so that it
  // crosses the line between them.
  match.Client(0).Make(R"({"layer": "DoorPhysics", "Transform": {"position": [-13.5, 1, 0]},
                           "BoxCollider": {"trigger": true, "size": [0.3, 2, 40]}})");
  match.Run(0.5);
  EXPECT_FALSE(Sign());
  EXPECT_EQ(sign->crier->Text(), "Behind a door");
}

TEST_F(AnswerCry, ItsSignNamesNobodyOverAnotherName) {
  auto* room = match.Client(0).scenes.First<SignRoom>();
  int32_t named = 0;
  for (float distance = 3; distance < 6; distance += 0.5f) {
    Begin();
    match.Move(survivor, {distance - 15.7f, 0, -distance - 0.7f});  // the name is as high as the sign
    Cry();
    match.Run(0.5);
    // Hiding the crier's name would avoid an overlap too, so it has to be shown.
    ASSERT_TRUE(Sign() && Sign()->IsNameShown());
    for (const auto* label : match.Client(0).scenes.All<ItemContextPlayerSkelvane>()) {
      if (!label->nameBgr->object->IsActive()) continue;
      named++;
      const engine::Vector2 common =
          room->AreaOf(label->userName).Overlap(room->AreaOf(Sign()->crier)).Size();
      // The product is zero as soon as one side is, so names may touch but not cover each other.
      EXPECT_EQ(common.x * common.y, 0) << distance;
    }
  }
  // At least one other name must have been compared, or the loop would have passed without a
  // check.
  EXPECT_GT(named, 0);
}

TEST(AnswerCryOfAlly, ASurvivorCanDoSoWhileHeSprints) {
  MapMatch match({.characters = {"units.irons"}});
  match.Give(0, AbilityId::alert, {{SettingName::LifeTime, 6}, {SettingName::Spending, 2}});
  match.Run(5);
  // The condition that marks a charge in the tests above; here the survivor has it before the cry,
  // and his answer must still speed him up.
  match.Unit(0)->AddCondition(UnitCondition::Autopilot);
  match.Unit(1)->object->GetBelow<SimplePain>(true)->OnAlert()(true);
  match.Run(0.1);
  match.Client(0).Of<engine::Input>().Press(engine::Key::F);
  match.Run(0.1);
  EXPECT_TRUE(match.Unit(0)->speed.SpeedUpCor());
}

}  // namespace
}  // namespace Morvik
