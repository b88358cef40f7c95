#pragma once

#include "projects/hero/weapons/WeaponLogicBase.h"

namespace engine {
class Animator;
}

namespace Morvik {

// Weapons that hurt what they touch.
class WeaponLogicHero : public WeaponLogicBase {
 public:
  void DealDamage(engine::SceneObject* enemy, float damage) override;
};

// It strikes each enemy that it touches. The animator of its object, if there is one, has the state and the
// blow.
class WeaponLogicAnimation : public WeaponLogicHero {
 public:
  void Init(const ReferenceGetter& weapon, WeaponSimpleMonoBase* behaviour) override;
  void OnColliderEnter(engine::SceneObject* other) override;
  void OnDeath() override;

 private:
  Ref<engine::Animator> animator_;
};

// With each blow it turns once round the hero's hand, and a child named "Tracer" shows its way.
class WeaponLogicSword : public WeaponLogicAnimation {
 public:
  void Init(const ReferenceGetter& weapon, WeaponSimpleMonoBase* behaviour) override;
  void OnColliderEnter(engine::SceneObject* other) override;
  void OnJump() override;
  void RotateSword();

 private:
  Routine RotateSwordRoutine(float rotationTime, float finalAngle);

  Ref<engine::Transform> currentWeaponTracer_;
};

class WeaponLogicHammer : public WeaponLogicAnimation {};
class WeaponLogicMace : public WeaponLogicAnimation {};
class WeaponLogicSpear : public WeaponLogicAnimation {};

}  // namespace Morvik
