/*
 * Two things drive the live speed of a unit here, a timed speed-up and the hunter's pursuit, and
 * both write it as a share through SetSpeedClamperByPercent. The pursuit yields while SpeedUpCor()
 * returns a running routine. OnFootprint raises bonusPercent and notes the time in bonusTime_; the
 * decay loop lowers it again once that time is more than a second ago. SpeedCoeffParameters stands
 * apart: it makes a factor from the settings, the wound and the multipliers for traps and the
 * hunter. A speed-up fades down to speedDownPercent, which SetInsensitive chooses.
 */
#include "projects/skelvane/units/UnitSpeed.h"

#include <algorithm>
#include <utility>

#include "combat/impacts/SimpleBuff.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "economy/bonuses/IBonusApplier.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "engine/objects/Type.h"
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

const std::string adrenalineBuff = "buffs.adrenaline";

}  // namespace

UnitSpeed::UnitSpeed(UnitControllerSkelvane* unit)
    : bonusPercent(New<Clamper>(0.66f, 0.66f, 1.0f)), unit_(unit) {}

float UnitSpeed::SpeedCoeffParameters() {
  const bool crippled = unit_->PlayerHasState(PlayerState::Injured) && !unit_->IsInsensitive();
  float extra =
      (unit_->GetSettingValue(SettingName::Agility) + unit_->GetSettingValue(SettingName::Speed)) * 0.005f;
  // Vitality takes over from Agility and Speed, which now just set a ceiling. With Agility 20 and
  // Speed 20 extra is 0.2 and the ceiling (0.2 + 1) / 0.6 = 2; Vitality 50 gives 0.4, so extra
  // becomes 0.4.
  if (crippled) {
    extra =
        std::min((extra + 1) / injuredSpeedPercent, unit_->GetSettingValue(SettingName::Vitality) * 0.008f);
  }
  const float factor = totalSpeedMultiplier * (unit_->IsHunter() ? maniacsBonusMultiplier : 1);
  // Kept on the unit too, from where the other clients get it.
  unit_->SetSpeedMultiplierAnimation(factor * (1 + extra * (crippled ? 0.6f : 0.3f)));
  if (AnimatorSystemBase* animator = unit_->AnimatorSystem())
    animator->SetSpeedMultiplier(unit_->SpeedMultiplierAnimation());
  // The speed gets the whole of extra, the animator 0.3 of it, or 0.6 when crippled. With a factor
  // of 1 and extra 0.2 an unhurt unit runs at 1.2 while its animation plays at 1.06.
  return factor * (1 + extra);
}

// Passing false also serves to show a wound: the limp comes from the unit's state, not from the
// flag alone. A fade that is under way reads speedDownPercent in each frame and so ends at the new
// value.
void UnitSpeed::SetInsensitive(bool on) {
  const bool limps = !on && unit_->PlayerHasState(PlayerState::Injured);
  speedDownPercent = limps ? injuredSpeedPercent : 1;
  unit_->SetSpeedClamperByPercent(speedDownPercent);
  if (AnimatorSystemBase* animator = unit_->AnimatorSystem()) animator->SetInjured(limps);
}

// Speed-ups

void UnitSpeed::StartAdrenaline() {
  // The share of 1.5 lasts 5 seconds, then falls by 1 a second: half a second down to 1, or 0.9
  // seconds down to 0.6 for an injured unit.
  SpeedUp(adrenalineSpeedPercent, adrenalineSpeedTime, adrenalineBuff, false);
}

void UnitSpeed::SpeedUp(float newPercent, float duration, const std::string& buff, bool fastFade) {
  // The old speed-up ends first, even if the unit is inactive and gets no new one. It has to
  // happen before speedUpBuff_ changes, because the old name is needed to switch the old buff off.
  StopSpeedUpCoroutine();
  if (!unit_->object->IsActive()) return;
  speedUpBuff_ = buff;
  unit_->Start(SpeedUpCoroutine(newPercent, duration, buff, fastFade), &speedUpCoroutine_);
}

// The name is taken by value since the routine outlives the call, and a reference could dangle
// after the first wait. `percent` is a copy too, which the fade counts down.
Routine UnitSpeed::SpeedUpCoroutine(float percent, float duration, std::string buff, bool fastFade) {
  co_await NextFrame();
  const Ref<SimpleBuff> shown =
      buff.empty() ? nullptr : As<SimpleBuff>(unit_->buffs.ActivateBuff(buff, true, false));
  unit_->UpdateTrailLength();
  unit_->CheckBlood();
  unit_->SetSpeedClamperByPercent(percent);
  // The buff is told which share of the time is left: 3.75 of 5 seconds gives 0.75. The last frame
  // can overshoot, hence the floor at 0. A duration of 0 skips the loop, so nothing is divided by
  // it.
  for (float left = duration; left > 0;) {
    co_await NextFrame();
    left -= engine::Client::Current().clock.Delta();
    if (shown) shown->OnUpdate()(std::max(0.0f, left) / duration);
  }
  unit_->buffs.ActivateBuff(buff, false, false);
  // One share a second, or two with fastFade. The floor keeps the last step from going below
  // speedDownPercent, and a speed-up to less than that skips the fade.
  while (percent > speedDownPercent) {
    percent -= engine::Client::Current().clock.Delta() * (fastFade ? 2 : 1);
    unit_->SetSpeedClamperByPercent(std::max(percent, speedDownPercent));
    co_await NextFrame();
  }
  // Ends through the common clean-up, which empties the handle so that the pursuit may write the
  // speed again.
  StopSpeedUpCoroutine();
}

void UnitSpeed::StopSpeedUpCoroutine() {
  if (speedUpCoroutine_) {
    // The member is emptied before the routine stops, so that nothing finds a stale handle in it.
    // The steps after this block run without a speed-up too, so a call puts the speed back to
    // speedDownPercent in either case.
    std::exchange(speedUpCoroutine_, {}).Stop();
    unit_->buffs.ActivateBuff(adrenalineBuff, false, false);
    unit_->buffs.ActivateBuff(speedUpBuff_, false, false);
  }
  unit_->CheckBlood();
  unit_->UpdateTrailLength();
  unit_->SetSpeedClamperByPercent(speedDownPercent);
}

// Pursuit

void UnitSpeed::SetMaximumSpeed(float value) {
  Clamper* speed = unit_->SpeedClamper();
  speed->max = std::clamp(value, 4.5f, 7.0f);
  // Keeps the slowest share worth 3 metres a second whatever the top speed: for 6 it is 3 / 6 =
  // 0.5, and a value of 9 is held at 7, which gives about 0.43.
  bonusPercent->min = maniacNormalSpeed_ / speed->max;
}

void UnitSpeed::ResetPursuit() {
  if (!unit_->IsHunter()) return;
  bonusPercent->Reset();
  // Written at once, without waiting for the next pass of the decay loop.
  unit_->SetSpeedClamperByPercent(bonusPercent->current);
}

void UnitSpeed::OnFootprint(engine::Collider* footprint) {
  const float now = engine::Client::Current().clock.Now();
  auto* step = footprint->object->GetAbove<StepHelper>();
  // During a speed-up prints give nothing, as the speed-up owns the live speed.
  if (!step || SpeedUpCor() || bonusPercent->min == 0) return;
  // His own prints count too, but not the one that he has just left.
  const bool isOwn = step->object->name.find("step_man") != std::string::npos;
  if (isOwn && now - step->StartTime() < 1) return;

  // Pursuit 30 adds 0.1 for a print, Pursuit 60 adds 0.2. The time noted next holds off the decay
  // for a second.
  bonusPercent->AdditionByPercent(unit_->GetSettingValue(SettingName::Pursuit) * 0.1f / 30);
  bonusTime_ = now;
  unit_->SetSpeedClamperByPercent(bonusPercent->current);
  // Every copy of the hunter steps on prints, but the rest is for whoever plays him.
  if (!unit_->IsLocal()) return;

  // A local unit need not be the player's own, so IsMine is asked as well before the camera turns.
  ReferenceAbility* defect =
      unit_->IsMine() ? unit_->Available("ability.defect.disorientationOnPursuit") : nullptr;
  if (defect) {
    Settings* stats = defect->Settings();
    BehaviourBase::GameManager()->RotateCamera(stats->Get(SettingName::RotationSpeed)->RandomValue(),
                                               stats->Get(SettingName::Spending)->current, false);
  }
  ReferenceAbility* pursuit = unit_->Available(AbilityId::pursuit);
  // His own prints have made him faster by now, but they don't count towards a mini-game. Clearing
  // the flag lets each print count once, however often he crosses it.
  if (!pursuit || isOwn || !step->EnableMiniGame()) return;
  step->SetEnableMiniGame(false);
  CountPursuitFootprint(footprint->transform, pursuit);
}

// Every few prints there is a mini-game; the more he has won, the more prints it takes.
void UnitSpeed::CountPursuitFootprint(engine::Transform* footprint, ReferenceAbility* ability) {
  TimeBonusLogic* logic = unit_->BonusApplier()->GetLogic(LogicId::pursuit, true);
  // The halving is in whole numbers: with a setting of 4 and a counter of 3, 4 + 1 = 5 prints are
  // needed, and the fifth one opens the game and sets the count back to 0.
  const float needed =
      ability->Settings()->Get(SettingName::Count)->current + static_cast<float>(logic->Counter() / 2);
  if (static_cast<float>(++logic->Count) < needed) return;
  logic->Count = 0;
  if (unit_->IsMine()) {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                             {Page::MiniGamePursuit, footprint, ability->Settings(), unit_});
  } else {
    // With no player to open the page for, the outcome is drawn at random and handed straight to
    // the abilities.
    const bool won = engine::Client::Current().random.Int(0, 5) > 1;
    unit_->abilitiesController->MiniGamePursuitSuccess(won, footprint);
  }
}

// To be called once for a unit: the loop has no exit of its own, and a second one would take its
// own share of the pursuit away.
void UnitSpeed::StartPursuitDecay() { unit_->Start(PursuitDecayCoroutine()); }

Routine UnitSpeed::PursuitDecayCoroutine() {
  const std::string buff = "buffs.pursuit";
  const engine::Clock& clock = engine::Client::Current().clock;
  for (double before = clock.NowExact();;) {
    // The copies only keep up, so that one of them can take over.
    if (unit_->IsLocal()) {
      co_await NextFrame();
    } else {
      co_await Seconds(0.5f);
    }
    // Measured from pass to pass, because a copy waits half a second and not a frame. `before`
    // moves on ahead of the check for a speed-up, or the whole length of the speed-up would be
    // charged as decay after it.
    const auto passed = static_cast<float>(clock.NowExact() - std::exchange(before, clock.NowExact()));
    if (SpeedUpCor()) continue;
    if (clock.Now() - bonusTime_ > 1) {
      const float pursuit = unit_->GetSettingValue(SettingName::Pursuit);
      // Pursuit 60 loses 0.33 a second, Pursuit 20 three times as much. At 0 or below the whole
      // share goes at once, which also avoids a division by zero.
      bonusPercent->AdditionByPercent(pursuit > 0 ? passed * -0.33f * 60 / pursuit : -1);
    }
    unit_->buffs.ActivateBuff(buff, bonusPercent->current > bonusPercentNormal, false);
    unit_->SetSpeedClamperByPercent(bonusPercent->current);
  }
}

void UnitSpeed::Describe(engine::Type& type) {
  using Self = UnitSpeed;
  // These are the public fields; the routine, the buff's name and the time of the last print are
  // running state and stay out.
  type.Field("injuredSpeedPercent", &Self::injuredSpeedPercent);
  type.Field("adrenalineSpeedPercent", &Self::adrenalineSpeedPercent);
  type.Field("adrenalineSpeedTime", &Self::adrenalineSpeedTime);
  type.Field("speedDownPercent", &Self::speedDownPercent);
  type.Field("totalSpeedMultiplier", &Self::totalSpeedMultiplier);
  type.Field("maniacsBonusMultiplier", &Self::maniacsBonusMultiplier);
  type.Field("bonusPercent", &Self::bonusPercent);
  type.Field("bonusPercentNormal", &Self::bonusPercentNormal);
  type.Field("run", &Self::run);
}

}  // namespace Morvik
