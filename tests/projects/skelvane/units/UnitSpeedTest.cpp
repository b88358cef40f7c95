/*
 * Checks how a unit's speed, stats, trap effects and buffs change as match time passes. Each test
 * builds its own UnitMatch, sets the few values it needs, triggers effects and compares the unit's
 * state, often just before and just after a change is due. The waits within a test add up, so
 * altering one shifts the checks that follow it. Where messages to the UI are counted, the
 * recorder has to exist before the effect is triggered.
 */
#include "combat/health/IDamageProcessor.h"
#include "combat/impacts/SimpleBuff.h"
#include "core/messages/Message.h"
#include "data/stats/Settings.h"
#include "data/stats/SettingsContainer.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/graphics/renderers/TrailRenderer.h"
#include "media/effects/IEffects.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/map/traps/TrapLogicType.h"
#include "tests/projects/skelvane/units/UnitMatch.h"
#include "tests/support/MessageRecorder.h"
#include "units/looks/StepControllerBase.h"

namespace Morvik {

namespace {

ISettingsContainer* TrapWith(UnitMatch::Stats stats) {
  auto* trap = engine::SceneObject::Create("Trap")->Add<SettingsContainer>();
  trap->SetSettings(UnitMatch::MakeStats(stats));
  return trap;
}

TEST(UnitSpeed, AHitGivesAdrenalineThenALimpUntilItIsHealed) {
  UnitMatch match;
  UnitControllerSkelvane* unit = match.Unit(0);
  Clamper* speed = unit->SpeedClamper();
  // With a base of 5 the speeds below read as shares: 7.5 is 1.5 times the base, 3 is 0.6 of it,
  // and 5.25 is halfway through the fade between the two.
  speed->Set(0, 5, 5);
  unit->gradeSettings = UnitMatch::MakeStats(
      {{SettingName::Agility, 30}, {SettingName::Speed, 10}, {SettingName::Vitality, 50}});
  EXPECT_FLOAT_EQ(unit->SpeedCoeffParameters(), 1.2f);
  EXPECT_FLOAT_EQ(unit->SpeedMultiplierAnimation(), 1.06f);
  std::vector<int32_t> changes;
  unit->OnValueChange().Add(unit, [&](int32_t change) { changes.push_back(change); });

  match.Wound(0, 20);
  EXPECT_TRUE(unit->PlayerHasState(PlayerState::Injured));
  EXPECT_EQ(changes, std::vector{-20});
  EXPECT_FLOAT_EQ(unit->SpeedCoeffParameters(), 1.4f);
  EXPECT_FLOAT_EQ(unit->SpeedMultiplierAnimation(), 1.24f);
  match.Run(4.9);
  EXPECT_FLOAT_EQ(speed->current, 7.5f);
  EXPECT_TRUE(match.HasBuff(0, "buffs.adrenaline"));
  EXPECT_FALSE(unit->effectBlood->IsPlaying());
  match.Run(0.56);
  EXPECT_NEAR(speed->current, 5.25f, 0.15f);
  EXPECT_FALSE(match.HasBuff(0, "buffs.adrenaline"));
  // The waits of 4.9, 0.56 and 0.54 add up to 6 s. By then the speed-up and its fade are over and
  // only the limp is left.
  match.Run(0.54);
  EXPECT_FLOAT_EQ(speed->current, 3);
  EXPECT_FALSE(unit->speed.SpeedUpCor());
  EXPECT_TRUE(unit->effectBlood->IsPlaying());

  // 1 means full health here: the change reported is the same 20 that the wound took.
  unit->DamageProcessor()->ForceHP(1);
  unit->DamageProcessor()->SendHP();
  EXPECT_TRUE(unit->PlayerHasState(PlayerState::Normal));
  EXPECT_EQ(changes, (std::vector{-20, 20}));
  EXPECT_FLOAT_EQ(speed->current, 5);
  EXPECT_FALSE(unit->effectBlood->IsPlaying());
}

TEST(UnitSpeed, AHitWhileAPainkillerWorksLeavesNoLimpUntilItWearsOff) {
  UnitMatch match;
  UnitControllerSkelvane* unit = match.Unit(0);
  unit->SetAbilityEffectLocal(ItemId::painkiller, {});
  match.Wound(0, 20);
  // As long as the waits of the test above together, so the adrenaline has faded and a limp would
  // show if there were one.
  match.Run(6);
  EXPECT_FALSE(unit->speed.SpeedUpCor());
  EXPECT_FLOAT_EQ(unit->SpeedClamper()->Percent(), 1);
  unit->RemoveAbilityEffectLocal(ItemId::painkiller, {});
  EXPECT_FLOAT_EQ(unit->speed.speedDownPercent, 0.6f);
}

TEST(UnitSpeed, ItCoversAsManyMetresAsItsStatSays) {
  UnitMatch match;
  UnitControllerSkelvane* bot = match.Unit(1);
  bot->SpeedClamper()->Set(0, 5, 5);
  // The push of 0.3 only gives the direction, along x. The unit still covers the full 5 m in a
  // second.
  bot->SetAxis(0.3f, 0);
  // Lets the bot turn and get up to speed before the measured second begins.
  match.Run(0.5);
  const engine::Vector3 start = match.PlaceOf(1);
  match.Run(1);
  EXPECT_NEAR(match.PlaceOf(1).x - start.x, 5, 0.05);
  EXPECT_NEAR(match.PlaceOf(1).y, 0, 0.05);
  EXPECT_NEAR(bot->Transform()->EulerAngles().y, 90, 1);
}

TEST(UnitSpeed, ASpeedUpThatIsCutShortTakesItsBuffAlong) {
  UnitMatch match;
  match.Unit(0)->speed.SpeedUp(2, 10, "buffs.beer", true);
  match.Run(0.1);
  EXPECT_TRUE(match.HasBuff(0, "buffs.beer"));
  // The new speed-up replaces the one of 10 s at once, so the old buff is gone before another
  // frame runs. Its own 0.2 s and the fade of 0.25 s end after 0.45 s, within the wait below.
  match.Unit(0)->speed.SpeedUp(1.5f, 0.2f, "", true);
  EXPECT_FALSE(match.HasBuff(0, "buffs.beer"));
  match.Run(0.54);  // at twice the rate, the fade takes 0.25 s
  EXPECT_FALSE(match.Unit(0)->speed.SpeedUpCor());
}

TEST(UnitStats, AbilitiesAddAmountsOrSharesAndPenaltiesOnlyCutTheGrade) {
  UnitMatch match;
  UnitControllerSkelvane* unit = match.Unit(0);
  unit->gradeSettings = UnitMatch::MakeStats({{SettingName::Mastery, 40}});
  // A delta whose current equals its max is a plain amount, and one below its max is a share of
  // the grade: 2 of 2 adds 2, while 25 of 100 adds a quarter of 40, which is 10. Together that
  // makes 40 + 10 + 2 = 52.
  const auto change = [&](float current, float max, bool addition) {
    auto* delta = New<Settings>();
    delta->Set(SettingName::Mastery, New<Clamper>(current, max));
    unit->ChangeAbilitySettings(SettingName::Mastery, delta, addition);
    return unit->GetSettingValue(SettingName::Mastery);
  };
  EXPECT_EQ(change(2, 2, false), 40) << "what was never added is not taken away";
  EXPECT_EQ(change(25, 100, true), 50);
  EXPECT_FLOAT_EQ(unit->UseMultiplier()->current, 1.5f);
  EXPECT_EQ(change(2, 2, true), 52);
  EXPECT_EQ(change(25, 100, false), 42);

  float shown = 0;
  unit->OnPenaltyChanged().Add(unit, [&](float penalty) { shown = penalty; });
  // Halves the grade of 40 to 20 and leaves the added 2 alone, hence 22.
  unit->ChangeAbilityPenaltyPercent(0.5f);
  EXPECT_EQ(unit->GetSettingValue(SettingName::Mastery), 22);
  // With this flag set, the next frame brings resultSettings up to date, so the match has to run
  // before they are read.
  unit->updateResultSettings = true;
  match.Run(0.02);
  EXPECT_EQ(unit->resultSettings->Get(SettingName::Mastery)->current, 22);
  // The penalties of 0.5 and 0.8 would add up to 1.3, but the total stops at 1. Nothing of the
  // grade is left then, only the 2 from the ability.
  unit->ChangeFatiguePenaltyPercent(0.8f);
  EXPECT_EQ(shown, 1);
  EXPECT_EQ(unit->GetSettingValue(SettingName::Mastery), 2);
}

TEST(UnitPursuit, FootprintsSpeedTheHunterUpUntilTheTrailEnds) {
  UnitMatch match({.characters = {"units.garik"}});
  UnitControllerSkelvane* hunter = match.Unit(0);
  hunter->gradeSettings = UnitMatch::MakeStats({{SettingName::Pursuit, 30}});
  const Clamper* pursuit = hunter->speed.bonusPercent;
  // A print closes a tenth of the way from the least bonus to 1, so five of them reach halfway.
  const float least = pursuit->min, gain = (1 - least) / 10;
  const auto stepOn = [&](int32_t effect) {
    BehaviourBase::Effects()->Play(effect, match.PlaceOf(0), engine::Quaternion::Identity());
    match.Run(0.04);
  };
  stepOn(1002);
  EXPECT_FLOAT_EQ(pursuit->current, least) << "his own fresh print";
  for (int32_t i = 0; i < 5; i++) stepOn(1001);
  EXPECT_NEAR(pursuit->current, least + 5 * gain, 1e-5);
  EXPECT_NEAR(hunter->SpeedClamper()->Percent(), pursuit->current, 1e-5);
  EXPECT_TRUE(match.HasBuff(0, "buffs.pursuit"));
  // With the 0.04 s inside stepOn, 0.94 s have passed since the last print and nothing is lost
  // yet. After 0.58 s more, about 3.3 of the five gains are gone.
  match.Run(0.9);
  EXPECT_NEAR(pursuit->current, least + 5 * gain, 1e-5);
  match.Run(0.58);
  EXPECT_NEAR(pursuit->current, least + 5 * gain - 6.6f * gain / 2, 0.01);

  hunter->gradeSettings = New<Settings>();
  match.Client(0).Frame(0);
  EXPECT_FLOAT_EQ(hunter->SpeedClamper()->Percent(), least) << "without the stat Pursuit";
  EXPECT_FALSE(match.HasBuff(0, "buffs.pursuit"));

  hunter->SpeedClamper()->min = 0;
  // The wanted maximum is held between 4.5 and 7, so 9 becomes 7 and 4 becomes 4.5. After the
  // reset the current speed is 3 in both cases.
  for (const auto& [wanted, top] : {std::pair{9.0f, 7.0f}, {4.0f, 4.5f}}) {
    hunter->speed.SetMaximumSpeed(wanted);
    hunter->speed.ResetPursuit();
    EXPECT_EQ(hunter->SpeedClamper()->max, top);
    EXPECT_FLOAT_EQ(hunter->SpeedClamper()->current, 3);
  }
}

TEST(UnitTraps, ASlowTrapActsLateAndLingers) {
  UnitMatch match;
  UnitControllerSkelvane* unit = match.Unit(0);
  const Ref<ISettingsContainer> trap =
      TrapWith({{SettingName::TimeIn, 0.5f}, {SettingName::TimeOut, 2}, {SettingName::Slow, 0.5f}});
  // The slowing starts after 0.5 s inside and ends 2 s after the last exit. The first visit, 0.3
  // s, is too short; the second reaches 0.4 + 0.2 = 0.6 s and takes hold. Entries are counted,
  // since the same trap object serves as both traps, so leaving one of two changes nothing. A
  // short return starts the 2 s anew: after 1.9 s the unit is still slow, after 2.1 s it is not.
  const struct {
    const char* what;
    int32_t step;  // in, or out
    double wait;
    float speed;
  } story[] = {
      {"leaves what it never entered", -1, 0, 1},
      {"steps in", 1, 0.3, 1},
      {"is out again in time", -1, 1, 1},
      {"steps in", 1, 0.4, 1},
      {"stays", 0, 0.2, 0.5f},
      {"enters a second trap", 1, 0, 0.5f},
      {"leaves the first", -1, 3, 0.5f},
      {"leaves the second", -1, 1.9, 0.5f},
      {"steps in again", 1, 0.3, 0.5f},
      {"leaves", -1, 1.9, 0.5f},
      {"waits", 0, 0.2, 1},
  };
  for (const auto& [what, step, wait, speed] : story) {
    if (step != 0) unit->TrapEffect(TrapLogicType::Slow, step > 0, trap);
    match.Run(wait);
    EXPECT_EQ(unit->SpeedCoeffParameters(), speed) << what;
  }
}

TEST(UnitTraps, StenchDoublesTheTrailAndBileColoursTheScreen) {
  UnitMatch match;
  UnitControllerSkelvane* unit = match.Unit(0);
  match.Hunter()->gradeSettings = UnitMatch::MakeStats({{SettingName::Perception, 20}});
  const Ref<ISettingsContainer> trap = TrapWith({{SettingName::Duration, 1}});
  MessageRecorder messages(StaticType::UI);
  const auto touch = [&](bool on) {
    for (const TrapLogicType type : {TrapLogicType::Smell, TrapLogicType::FullScreenEffect}) {
      unit->TrapEffect(type, on, trap);
      // The bot touches the same traps, yet the counts below stay at 1, because its touch sends
      // nothing to the UI.
      match.Unit(1)->TrapEffect(type, on, trap);
    }
    match.Run(0.5);
  };
  touch(true);
  EXPECT_FLOAT_EQ(unit->effectSmellTrail->duration, 8);
  EXPECT_FLOAT_EQ(unit->StepController()->CoeffAbility(), 2);
  EXPECT_EQ(messages.Count(Message::FullScreenEffect), 1);
  EXPECT_EQ(messages.Count(Message::BuffActivate), 1);
  touch(false);
  EXPECT_EQ(messages.Count(Message::FullScreenEffectOff), 1);
  EXPECT_TRUE(match.HasBuff(0, "buffs.ambre"));
  // With the 0.5 s inside touch this makes 1.1 s since the exit, just past the trap's Duration of
  // 1.
  match.Run(0.6);
  EXPECT_FALSE(match.HasBuff(0, "buffs.ambre"));
  EXPECT_FLOAT_EQ(unit->effectSmellTrail->duration, 4);
  EXPECT_FALSE(unit->effectSmellTrail->IsOn()) << "only the hunter sees it";
}

TEST(UnitBuffs, ATimedOneRunsDownAndStartsAgainOnlyOnRequest) {
  UnitMatch match;
  UnitControllerSkelvane* unit = match.Unit(0);
  MessageRecorder messages(StaticType::UI);
  unit->buffs.ActivateBuff("buffs.panic", 1, true, false);
  const Ref<SimpleBuff> buff = messages.Last(Message::BuffActivate).Get<SimpleBuff>();
  ASSERT_TRUE(buff);
  EXPECT_EQ(buff->IconBG(), "UI/Icons/Buffs/buffs.panic.border");
  float left = 1;
  buff->OnUpdate().Add(unit, [&](float share) { left = share; });
  match.Run(0.5);
  // The last argument asks for a restart. Without it the 5 s are ignored and the first second runs
  // on: 0.7 s are gone, 0.3 is left. With it, further down, the buff runs 2 s from full, so one
  // second leaves 0.5. The restart keeps the same buff and sends no second BuffActivate.
  unit->buffs.ActivateBuff("buffs.panic", 5, true, false);
  match.Run(0.2);
  EXPECT_NEAR(left, 0.3, 0.03);
  unit->buffs.ActivateBuff("buffs.panic", 2, true, true);
  match.Run(1);
  EXPECT_NEAR(left, 0.5, 0.03);
  match.Run(1.1);
  EXPECT_FALSE(buff->Active());
  EXPECT_EQ(messages.Count(Message::BuffActivate), 1);
  EXPECT_FALSE(match.Unit(1)->buffs.ActivateBuff("buffs.panic", true, true)) << "a bot";
}

}  // namespace

}  // namespace Morvik
