#pragma once

#include "data/references/ReferenceGetter.h"
#include "engine/scene/Routine.h"

namespace engine {
class SceneObject;
class Transform;
}  // namespace engine

namespace Morvik {

class ReferenceWeaponHero;
class Settings;
class WeaponSimpleMonoBase;

// What a weapon of the hero does. By itself, nothing.
class WeaponLogicBase : public engine::Object {
 public:
  virtual void Init(const ReferenceGetter& weapon, WeaponSimpleMonoBase* behaviour);
  virtual void DealDamage(engine::SceneObject* /*enemy*/, float /*damage*/) {}
  // It has touched an enemy.
  virtual void OnColliderEnter(engine::SceneObject* /*other*/) {}
  // The hero dashes, and jumps.
  virtual void OnMove() {}
  virtual void OnJump() {}
  // He has lost it.
  virtual void OnDeath() {}
  virtual void OnHit() {}

  engine::Transform* Transform() const;

 protected:
  void Run(Routine routine);
  ReferenceWeaponHero* Weapon();
  // Those of its present grade.
  Settings* Stats();
  void PlaySound();

  ReferenceGetter weapon_;
  Link<WeaponSimpleMonoBase> behaviour_;
};

// A shield only takes a blow, and a bomb waits for a better day: both are the business of the hero.
class WeaponLogicShield : public WeaponLogicBase {};
class WeaponLogicBomb : public WeaponLogicBase {};

}  // namespace Morvik
