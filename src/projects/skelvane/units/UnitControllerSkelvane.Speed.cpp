// Stats, speed-ups, and the hunter's pursuit.
#include <algorithm>
#include <utility>

#include "combat/impacts/SimpleBuff.h"
#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "economy/bonuses/IBonusApplier.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/match/StepHelper.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "ui/pages/Page.h"
#include "units/animation/AnimatorSystemBase.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

// Works out a unit's stats and turns them into speed. A stat is the grade's value cut by the
// penalties plus what abilities add, and the speed multipliers are built from it. A speed-up sets
// the speed clamper for a while and then fades to `speedDownPercent`, the limp or the full pace.
// The hunter's pursuit writes to the same clamper, so footprints and decay stand aside while a
// speed-up runs.
const std::string adrenalineBuff = "buffs.adrenaline";

// Without the new zero that a set makes for a stat that it lacks: these are read in every frame.
float StatIn(Settings* settings, SettingName name) {
  return settings->Contains(name) ? settings->Get(name)->current : 0;
}

}  // namespace

// Stats

float UnitControllerSkelvane::GradeSettingsPenaltyPercent() {
  // The two penalties add up, but never beyond the whole: 0.7 and 0.5 count as 1. Above that the
  // grade stats would turn negative.
  return std::min(1.0f, gradeSettingsPenaltyAbilityPercent + gradeSettingsPenaltyFatiguePercent);
}

float UnitControllerSkelvane::GetSettingValue(SettingName name) {
  // Penalties cut the grade only, not what abilities give: a grade of 40, a penalty of 0.25 and 5
  // from abilities make 40 * 0.75 + 5 = 35.
  return StatIn(gradeSettings, name) * (1 - GradeSettingsPenaltyPercent()) + StatIn(abilitiesSettings, name);
}

void UnitControllerSkelvane::ChangeAbilityPenaltyPercent(float delta) {
  // Takes a difference, not a new value, so whoever adds a penalty has to call again with the
  // negative amount to lift it.
  gradeSettingsPenaltyAbilityPercent += delta;
  DebugTools::Log(this, DebugSubject::DEV2, "ChangeAbilityPenaltyPercent {0}",
                  gradeSettingsPenaltyAbilityPercent);
  OnPenaltyChanged()(GradeSettingsPenaltyPercent());
}

void UnitControllerSkelvane::ChangeFatiguePenaltyPercent(float delta) {
  gradeSettingsPenaltyFatiguePercent += delta;
  DebugTools::Log(this, DebugSubject::DEV2, "ChangeFatiguePenaltyPercent {0}",
                  gradeSettingsPenaltyFatiguePercent);
  OnPenaltyChanged()(GradeSettingsPenaltyPercent());
}

void UnitControllerSkelvane::ChangeAbilitySettings(SettingName name, Settings* settingsDelta, bool addition) {
  const Clamper* delta = settingsDelta->Get(name);
  // A peaked delta is a flat amount; otherwise current / max is a share of the grade's stat. So 10
  // of 10 adds 10, and 20 of 100 with a grade of 50 also adds 50 * 20 / 100 = 10.
  const bool absolute = delta->Peaked();
  if (!abilitiesSettings->Contains(name)) {
    // Taking away what was never added must not create a negative stat.
    if (!addition) return;
    abilitiesSettings->Set(name, New<Clamper>(delta->min, 0.0f, absolute ? 0 : delta->max));
  }
  Clamper* stat = abilitiesSettings->Get(name);
  const float sign = addition ? 1 : -1;
  if (absolute) {
    stat->current += sign * delta->current;
    stat->max += sign * delta->max;
  } else if (delta->max != 0) {
    // The share is reckoned from the grade at the time of the call, so the grade must be the same
    // when it is taken back.
    stat->current += sign * StatIn(gradeSettings, name) * delta->current / delta->max;
    stat->max = std::max(stat->max, stat->current);
  }
}

void UnitControllerSkelvane::RebuildResultSettings() {
  updateResultSettings = false;
  // Works on a clone, as the scaling below would otherwise eat into the grade itself. The steps
  // follow GetSettingValue, for the whole set at once.
  resultSettings = gradeSettings->Clone();
  *resultSettings *= 1 - GradeSettingsPenaltyPercent();
  *resultSettings += *abilitiesSettings;
}

void UnitControllerSkelvane::RecomputeUseMultiplier() {
  // The 1 is the plain pace without mastery: a mastery of 50 with a base of 0.01 gives 1.5.
  useMultiplier->current = GetSettingValue(SettingName::Mastery) * useBaseMultiplier_->current + 1;
}

Clamper* UnitControllerSkelvane::UseMultiplier() {
  RecomputeUseMultiplier();
  if (animatorSystem) animatorSystem->SetUseMultiplier(useMultiplier->current);
  return useMultiplier;
}

// Does not tell the animator; that happens the next time somebody calls UseMultiplier.
void UnitControllerSkelvane::UpdateUseMultiplier(float baseMultiplier) {
  useBaseMultiplier_->current = baseMultiplier;
  RecomputeUseMultiplier();
}

// Speed

float UnitControllerSkelvane::SpeedCoeffParameters() {
  const bool crippled = PlayerHasState(PlayerState::Injured) && !IsInsensitive();
  float extra = (GetSettingValue(SettingName::Agility) + GetSettingValue(SettingName::Speed)) * 0.005f;
  if (crippled)
    extra = std::min((extra + 1) / injuredSpeedPercent, GetSettingValue(SettingName::Vitality) * 0.008f);
  speedExtraParameters_ = extra;

  const float factor = totalSpeedMultiplier * (IsHunter() ? maniacsBonusMultiplier : 1);
  // Kept on the unit too, from where the other clients get it.
  SetSpeedMultiplierAnimation(factor * (1 + extra * (crippled ? 0.6f : 0.3f)));
  if (animatorSystem) animatorSystem->SetSpeedMultiplier(SpeedMultiplierAnimation());
  // The animation quickens less than the movement: unhurt, with an extra of 0.3 and a factor of 1,
  // he moves at 1.3 but is animated at 1.09.
  return factor * (1 + extra);
}

float UnitControllerSkelvane::AnimationSpeed() { return run ? 1 : UnitAnimatorController::AnimationSpeed(); }

void UnitControllerSkelvane::SetInsensitive(bool on) {
  // Only an injured player who feels pain limps; in the other cases the speed goes back to full.
  const bool limps = !on && PlayerHasState(PlayerState::Injured);
  speedDownPercent = limps ? injuredSpeedPercent : 1;
  SetSpeedClamperByPercent(speedDownPercent);
  if (animatorSystem) animatorSystem->SetInjured(limps);
}

void UnitControllerSkelvane::StartAdrenaline() {
  SpeedUp(adrenalineSpeedPercent, adrenalineSpeedTime, adrenalineBuff, false);
}

void UnitControllerSkelvane::SpeedUp(float newPercent, float duration, const std::string& buff,
                                     bool fastFade) {
  // The old speed-up goes first, since it writes to the same clamper, and while `speedUpBuff_`
  // still names the buff to switch off.
  StopSpeedUpCoroutine();
  if (!object->IsActive()) return;
  speedUpBuff_ = buff;
  Start(SpeedUpCoroutine(newPercent, duration, buff, fastFade), &speedUpCoroutine_);
}

// `buff` is a copy because the coroutine lives on after SpeedUp has returned, when the caller's
// string may be gone.
Routine UnitControllerSkelvane::SpeedUpCoroutine(float percent, float duration, std::string buff,
                                                 bool fastFade) {
  co_await NextFrame();
  const Ref<SimpleBuff> shown = buff.empty() ? nullptr : As<SimpleBuff>(ActivateBuff(buff, true, false));
  UpdateTrailLength();
  CheckBlood();
  SetSpeedClamperByPercent(percent);
  for (float left = duration; left > 0;) {
    co_await NextFrame();
    left -= engine::Client::Current().clock.Delta();
    // Shows the share of time left, 0.5 of 2 seconds being 0.25. The last frame may overshoot,
    // hence the floor at 0.
    if (shown) shown->OnUpdate()(std::max(0.0f, left) / duration);
  }
  ActivateBuff(buff, false, false);
  // The bonus fades by 1 a second, or 2 when fast: from 1.5 to 1 takes half a second or a quarter.
  // The goal is read in each round, so a wound on the way lowers it.
  while (percent > speedDownPercent) {
    percent -= engine::Client::Current().clock.Delta() * (fastFade ? 2 : 1);
    SetSpeedClamperByPercent(std::max(percent, speedDownPercent));
    co_await NextFrame();
  }
  // Empties the handle, so that the pursuit can govern the speed again.
  StopSpeedUpCoroutine();
}

// Also useful with nothing running: trail, blood and the base speed are refreshed in either case.
// A caller that wants another speed must set it afterwards.
void UnitControllerSkelvane::StopSpeedUpCoroutine() {
  if (speedUpCoroutine_) {
    std::exchange(speedUpCoroutine_, {}).Stop();
    ActivateBuff(adrenalineBuff, false, false);
    ActivateBuff(speedUpBuff_, false, false);
  }
  CheckBlood();
  UpdateTrailLength();
  SetSpeedClamperByPercent(speedDownPercent);
}

// Pursuit: the hunter gains speed from each footprint that he steps on, and loses it again without them.

Clamper* UnitControllerSkelvane::BonusPercent() const { return bonusPercent; }

void UnitControllerSkelvane::SetMaximumSpeed(float value) {
  SpeedClamper()->max = std::clamp(value, 4.5f, 7.0f);
  // The lower bound is the share that gives the normal speed: with a normal speed of 4.5 and a
  // maximum of 6 it is 0.75. Without prints he thus never falls below his normal pace.
  bonusPercent->min = maniacNormalSpeed_ / SpeedClamper()->max;
}

void UnitControllerSkelvane::ResetPursuit() {
  // StunCoroutine calls this for survivors too, whose speed must not be overwritten with the
  // pursuit's.
  if (!IsHunter()) return;
  bonusPercent->Reset();
  SetSpeedClamperByPercent(bonusPercent->current);
}

void UnitControllerSkelvane::OnFootprint(engine::Collider* footprint) {
  const float now = engine::Client::Current().clock.Now();
  auto* step = footprint->object->GetAbove<StepHelper>();
  // A lower bound of 0 means that SetMaximumSpeed has not set up the pursuit yet.
  if (!step || SpeedUpCor() || bonusPercent->min == 0) return;
  // His own prints count too, but not the one that he has just left.
  const bool isOwn = step->object->name.find("step_man") != std::string::npos;
  if (isOwn && now - step->StartTime() < 1) return;

  // A Pursuit of 30 passes on 0.1 for each print, and 60 passes on 0.2.
  bonusPercent->AdditionByPercent(GetSettingValue(SettingName::Pursuit) * 0.1f / 30);
  // Holds off the decay for one second.
  bonusTime_ = now;
  SetSpeedClamperByPercent(bonusPercent->current);
  // Every copy of the hunter steps on prints, but the rest is for whoever plays him.
  if (!IsLocal()) return;

  // Turning the camera concerns only the screen of the one who plays him.
  if (ReferenceAbility* defect = isMine ? Available("ability.defect.disorientationOnPursuit") : nullptr) {
    Settings* stats = defect->Settings();
    GameManager()->RotateCamera(stats->Get(SettingName::RotationSpeed)->RandomValue(),
                                stats->Get(SettingName::Spending)->current, false);
  }
  ReferenceAbility* pursuit = Available(AbilityId::pursuit);
  if (!pursuit || isOwn || !step->EnableMiniGame()) return;
  // Each print counts once, however often he crosses it.
  step->SetEnableMiniGame(false);
  CountPursuitFootprint(footprint->transform, pursuit);
}

// Every few prints there is a mini-game; the more he has won, the more prints it takes.
void UnitControllerSkelvane::CountPursuitFootprint(engine::Transform* footprint, ReferenceAbility* ability) {
  TimeBonusLogic* logic = BonusApplier()->GetLogic(LogicId::pursuit, true);
  // The halving drops the remainder: with a base count of 3 and a counter of 5, he needs 3 + 2 = 5
  // prints.
  const float needed =
      ability->Settings()->Get(SettingName::Count)->current + static_cast<float>(logic->Counter() / 2);
  if (static_cast<float>(++logic->Count) < needed) return;
  // Counting starts over whether or not the game is then won.
  logic->Count = 0;
  if (isMine) {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                             {Page::MiniGamePursuit, footprint, ability->Settings(), this});
  } else {
    // Nobody is there to play the game, so a draw decides; 0 and 1 lose.
    abilitiesController->MiniGamePursuitSuccess(engine::Client::Current().random.Int(0, 5) > 1, footprint);
  }
}

Routine UnitControllerSkelvane::PursuitDecayCoroutine() {
  const std::string buff = "buffs.pursuit";
  const engine::Clock& clock = engine::Client::Current().clock;
  for (double before = clock.NowExact();;) {
    // The copies only keep up, so that one of them can take over.
    if (IsLocal()) {
      co_await NextFrame();
    } else {
      co_await Seconds(0.5f);
    }
    // Taken before the check for a speed-up, so that its duration is not charged in one go when it
    // ends. Subtracting in double and narrowing afterwards keeps short frames exact in a long
    // session.
    const auto passed = static_cast<float>(clock.NowExact() - std::exchange(before, clock.NowExact()));
    if (SpeedUpCor()) continue;
    if (clock.Now() - bonusTime_ > 1) {
      const float pursuit = GetSettingValue(SettingName::Pursuit);
      // The higher the Pursuit, the slower the loss: 60 passes on -0.33 a second and 30 passes on
      // -0.66. Without the stat the whole bonus goes at once, which also avoids dividing by zero.
      bonusPercent->AdditionByPercent(pursuit > 0 ? passed * -0.33f * 60 / pursuit : -1);
    }
    ActivateBuff(buff, bonusPercent->current > bonusPercentNormal, false);
    SetSpeedClamperByPercent(bonusPercent->current);
  }
}

}  // namespace Morvik
