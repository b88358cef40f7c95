/*
 * Wounds what a weapon touches. OnColliderEnter sets off the animator's trigger, deals damage and
 * plays the sound; the sword adds a turn that runs over several frames as a routine. Init has to
 * come first, since it stores the behaviour, the animator and the sword's tracer that the later
 * calls use.
 */
#include "projects/hero/weapons/WeaponLogicAnimation.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/Settings.h"
#include "engine/animation/Animator.h"
#include "media/vibration/IVibrationSystem.h"
#include "projects/hero/enemies/IEnemyHero.h"
#include "projects/hero/player/StepClock.h"
#include "projects/hero/weapons/WeaponSimpleMonoBase.h"

namespace Morvik {

// An object with no IEnemyHero to be found is left alone, and then nothing vibrates either.
void WeaponLogicHero::DealDamage(engine::SceneObject* enemy, float damage) {
  auto* victim = enemy ? enemy->GetAbove<IEnemyHero>() : nullptr;
  if (!victim) return;
  victim->OnHitByPlayerWeapon(damage);
  if (auto* vibration = OptionalServices::VibrationSystem()) vibration->Vibrate(100);
}

void WeaponLogicAnimation::Init(const ReferenceGetter& weapon, WeaponSimpleMonoBase* behaviour) {
  WeaponLogicHero::Init(weapon, behaviour);
  animator_ = behaviour->object->Get<engine::Animator>();
  ExtensionMethods::SafeSetInt(animator_, "State", 0);
}

void WeaponLogicAnimation::OnColliderEnter(engine::SceneObject* other) {
  ExtensionMethods::SafeSetTrigger(animator_, "attack");
  // Stats are read anew for each blow, so a change of grade counts from the next touch.
  DealDamage(other, Stats()->Get(SettingName::Damage)->RandomValue());
  PlaySound();
}

void WeaponLogicAnimation::OnDeath() {
  if (!animator_) return;
  animator_->SetInt("State", -1);
  animator_->SetEnabled(false);
}

void WeaponLogicSword::Init(const ReferenceGetter& weapon, WeaponSimpleMonoBase* behaviour) {
  WeaponLogicAnimation::Init(weapon, behaviour);
  currentWeaponTracer_ = behaviour->transform->Find("Tracer");
}

void WeaponLogicSword::OnJump() { ExtensionMethods::SafeSetGOstate(currentWeaponTracer_, false); }

void WeaponLogicSword::OnColliderEnter(engine::SceneObject* other) {
  WeaponLogicAnimation::OnColliderEnter(other);
  PlaySound();  // it rings twice
  RotateSword();
}

void WeaponLogicSword::RotateSword() { Run(RotateSwordRoutine(0.2f, -360)); }

Routine WeaponLogicSword::RotateSwordRoutine(float rotationTime, float finalAngle) {
  constexpr float step = 0.02f;
  ExtensionMethods::SafeSetGOstate(currentWeaponTracer_, true);
  StepClock steps(step);
  for (float elapsed = 0; elapsed < rotationTime;) {
    co_await NextFrame();
    // When several steps are due in one frame, they are all made there, but none once rotationTime
    // is reached. Each turns by -360 * 0.02 / 0.2 = -36 degrees, so about ten make the full round.
    for (int32_t due = steps.Due(); due > 0 && elapsed < rotationTime; due--) {
      elapsed += step;
      Transform()->Turn({0, 0, finalAngle * step / rotationTime});
    }
  }
  ExtensionMethods::SafeSetGOstate(currentWeaponTracer_, false);
  // Sets the weapon exactly upright, whatever rounding the added steps have left.
  Transform()->SetRotation(engine::Quaternion::Identity());
}

}  // namespace Morvik
