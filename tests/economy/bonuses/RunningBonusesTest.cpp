/*
 * Runs bonuses against a recorded target and compares what it is told, and when. StartBonus finds
 * or makes the logic for an id and begins it; its routine then runs on with the frames until the
 * bonus ends or is stopped. The target writes down the begin, end and counter calls as short
 * lines, which After collects once it has played the frames asked for. Restarts reuse the logic,
 * so several tests start the same id twice.
 */
#include "economy/bonuses/BonusApplier.h"
#include "economy/bonuses/TimeBonusSettings.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/ServiceRecorders.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Stands in for the unit that carries the bonuses. Begin, end and counter calls become lines; the
// rest of the interface gives empty answers, enough for the bonuses run here.
class BonusTarget : public ServiceRecorder, public virtual IBonusActor {
 public:
  void BeginBonus(const std::string& type, const Params& values) override { Note("Begin " + type, values); }
  void EndBonus(const std::string& type, const Params& values) override { Note("End " + type, values); }
  void SendAbilityCounter(const std::string& id, int32_t counter) override { Note(id, {counter}); }
  Routine StartRoutine(Routine routine, Routine* handle) override { return Start(routine, handle); }
  void StopRoutine(const Routine& routine) override { routine.Stop(); }

  bool IsMine() override { return true; }
  int32_t ViewID() override { return 0; }
  engine::Transform* Transform() override { return transform; }
  IDamageProcessor* DamageProcessor() override { return nullptr; }
  IActor* Actor() override { return nullptr; }
  ISettingsContainer* SettingsContainer() override { return nullptr; }
  bool IsCrippled() override { return false; }
  bool PlayerHasState(PlayerState) override { return false; }
  void PlaySound(const std::string&) override {}
  void ChangeAbilitySettings(SettingName, Settings*, bool) override {}
  IBuffInfo* ActivateBuff(const std::string&, bool, bool) override { return nullptr; }
  void StopSpeedUpCoroutine() override {}
  void SpeedUp(float, float, const std::string&, bool) override {}
  void UpdateUseMultiplier(float) override {}
  void ResetPursuit() override {}
  void SetAutoTarget(const engine::Vector3&) override {}
  bool HasAbilityEffect(const std::string&) override { return false; }
  void SetAbilityEffectLocal(const std::string&, const Params&) override {}
  void AddCondition(UnitCondition) override {}
  void RemoveCondition(UnitCondition) override {}

 private:
  void Note(std::string line, const Params& values) {
    for (const Value& value : values) {
      // Values that aren't numbers are skipped, which is why a start with a set of stats reads
      // just "Begin dash".
      if (value.Number()) line += " " + value.ToText();
    }
    Record(line);
  }
};

// Adds one id, "ability", whose logic takes its times from a set of stats; other ids keep the
// logic of the base class.
class AbilityApplier : public BonusApplier {
 public:
  TimeBonusLogic* CreateBonusLogic(const std::string& bonus) override {
    return bonus == "ability" ? New<TimeBonusSettings>() : BonusApplier::CreateBonusLogic(bonus);
  }
};

class RunningBonuses : public testing::Test {
 protected:
  // Set before a bonus starts, because the applier passes its calls on to this actor.
  RunningBonuses() { applier->SetBonusActor(target); }

  // What the target has heard by then.
  std::vector<std::string> After(float seconds) {
    // With 0 no frame is played, so the result holds just what was told at once. Take empties the
    // record, so lines don't turn up again in the next call.
    for (; seconds > 0; seconds -= 0.25f) client.Frame(0.25);
    return target->Take();
  }

  Settings* Stats(float duration, float cooldown) {
    auto* stats = New<Settings>();
    stats->Set(SettingName::Spending, New<Clamper>(duration));
    // A cooldown of 0 is left out of the set instead of being stored as zero.
    if (cooldown > 0) stats->Set(SettingName::Cooldown, New<Clamper>(cooldown));
    return stats;
  }

  TestClient client;
  BonusTarget* target = ServiceRecorder::Add<BonusTarget>();
  Ref<BonusApplier> applier = New<AbilityApplier>();
};

TEST_F(RunningBonuses, PickupsTellTheirValuesAtBothEnds) {
  const std::string cases[][3] = {{"magnet", "Begin magnet 12", "End magnet 8"},
                                  {"radius", "Begin radius 12", "End radius 8"},
                                  {"speed", "Begin speed 12", "End speed 8"},
                                  {"x2", "Begin x2 2", "End x2 1"},
                                  {"shield", "Begin shield", "End shield"}};
  for (const auto& [id, begin, end] : cases) {
    // The first number is the duration. The begin takes the second float, 12, and the end the
    // third, 8; the int 7 between them is passed over. x2 ignores these and tells 2 and 1.
    applier->StartBonus(id, {5.0f, 7, 12.0f, 8.0f});
    EXPECT_THAT(After(0), ElementsAre(begin));
    // Of these ids just the shield counts as active, even while the others are still running.
    EXPECT_EQ(applier->IsActive(), id == "shield");
    EXPECT_THAT(After(4.75), IsEmpty());
    // 4.75 + 0.25 makes the full 5 seconds, so the end falls on the very frame that completes
    // them.
    EXPECT_THAT(After(0.25), ElementsAre(end));
    EXPECT_THAT(After(1), IsEmpty());
  }
}

TEST_F(RunningBonuses, ASecondStartEndsOnlyWhatIsActive) {
  for (int32_t i = 0; i < 2; i++) applier->StartBonus("speed", {1.0f, 20.0f});
  // Speed doesn't count as active, so its second start doesn't end the first, yet one end is told
  // for both. Without a third float that end says 0. The shield is active, so its restart tells an
  // end before the new begin.
  EXPECT_THAT(After(3), ElementsAre("Begin speed 20", "Begin speed 20", "End speed 0"));
  for (int32_t i = 0; i < 2; i++) applier->StartBonus("shield", {1.0f});
  EXPECT_THAT(After(0), ElementsAre("Begin shield", "End shield", "Begin shield"));
  applier->TryStopBonus("shield", target, {});
  EXPECT_THAT(After(3), ElementsAre("End shield"));

  applier->StartBonus("x2", {1.0f});
  applier->StartBonus("shield", {1.0f});
  // Ends the active shield at once. The end of x2 never arrives, though the 3 seconds played
  // afterwards exceed its duration.
  applier->Stop();
  applier->Destroy();
  EXPECT_THAT(After(3), ElementsAre("Begin x2 2", "Begin shield", "End shield"));
}

TEST_F(RunningBonuses, OneWithoutADurationEndsAtItsNextStep) {
  applier->StartBonus("ability", {"dash", Stats(0, 0)});
  EXPECT_THAT(After(0), ElementsAre("Begin dash"));
  // Even with nothing to wait for, the end isn't told in the call that begins the bonus but one
  // frame later.
  EXPECT_THAT(After(0.25), ElementsAre("End dash"));
}

TEST_F(RunningBonuses, TheEffectEndsBeforeTheCooldownOfTheSameFrameIsTold) {
  // Held in a Ref and used for both runs: the second start reports to the listeners added after
  // the first.
  Ref<TimeBonusLogic> logic = applier->StartBonus("ability", {"dash", Stats(0.5, 1)});
  std::vector<std::string> told;
  logic->OnCooldown().Add(
      target, [&](float left) { told.push_back(Value(left).ToText() + (logic->Active ? " on" : " off")); });
  logic->OnCooldownComplete().Add(target, [&] { told.push_back("ready"); });
  After(2);
  // The effect lasts two frames. In the second one the cooldown is already told as "off", so the
  // effect has ended before the listeners hear of it.
  EXPECT_THAT(told, ElementsAre("0.75 on", "0.5 off", "0.25 off", "0 off", "ready"));

  told.clear();
  applier->StartBonus("ability", {"dash", Stats(5, 4)});
  logic->FastenCooldown(1);
  logic->FastenCooldown(9);
  // The listener gets the share that is left, not seconds: (4 - 1) / 4 = 0.75. Taking off 9 more
  // stops at 0 and completes the cooldown. No frame has passed, so the effect is still on.
  EXPECT_THAT(told, ElementsAre("0.75 on", "0 on", "ready"));
}

TEST_F(RunningBonuses, OnlyTheFirstStartCopiesTheStats) {
  Settings* stats = Stats(1, 2);
  auto* logic = As<TimeBonusSettings>(applier->StartBonus("ability", {"dash", stats}));
  // Copied as text, because the next start gives the logic a new id.
  const std::string firstRun = logic->ID();
  EXPECT_NE(logic->CooldownClamper(), stats->Get(SettingName::Cooldown));
  // The parameters still hold the caller's set of stats, and this time the logic works on that set
  // itself.
  applier->StartBonus("ability", logic->Parameters);
  EXPECT_EQ(logic->CooldownClamper(), stats->Get(SettingName::Cooldown));
  EXPECT_NE(logic->ID(), firstRun);
}

TEST_F(RunningBonuses, ACounterIsSentWhenItChanges) {
  // No logic exists yet, so this step is lost; otherwise the -1 below would have gone from 1 to 0
  // and sent a line.
  applier->IncrementCounter("shield", 1);
  TimeBonusLogic* logic = applier->GetLogic("shield", true);
  logic->AbilityID = "guard";
  // The counter goes 0, 2, 3, 2. The first -1 stops at 0 and sends nothing, as nothing changed.
  // The streak adds up the rises and falls to 0 with a decrease.
  for (auto [delta, streak] : {std::pair{-1, 0}, {2, 2}, {1, 3}, {-1, 0}}) {
    applier->IncrementCounter("shield", delta);
    EXPECT_EQ(logic->Streak, streak);
  }
  // The second reset finds the counter at 0 already, so "guard 0" is sent once.
  for (int32_t i = 0; i < 2; i++) applier->ResetCounter("shield");
  EXPECT_THAT(After(0), ElementsAre("guard 2", "guard 3", "guard 2", "guard 0"));
}

TEST_F(RunningBonuses, AnUnknownIdStartsNothing) {
  // Ids are case-sensitive: "magnet" is known, "Magnet" is not.
  EXPECT_EQ(applier->StartBonus("Magnet", {1.0f}), nullptr);
  // Declared after the start, so the error has to come from Stop, which still meets the id that
  // got no logic.
  engine::ExpectedError error("TimeBonusLogic is null Magnet");
  applier->Stop();
}

}  // namespace
}  // namespace Morvik
