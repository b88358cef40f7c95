#pragma once

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"

namespace Morvik {

class WeaponLogicBase;

// A weapon in the hero's hands. What it does is the business of its logic, which is made when it is first
// asked for.
class WeaponSimpleMonoBase : public BehaviourBase {
 public:
  ReferenceGetter weaponRef;  // a ReferenceWeaponHero

  // None for a weapon without a kind.
  Morvik::WeaponLogicBase* WeaponLogic();
  virtual Ref<Morvik::WeaponLogicBase> Init();

  // The hero tells what happens.
  virtual void OnColliderEnter(engine::SceneObject* other);
  virtual void OnDeath();
  virtual void OnHit();
  virtual void OnJump();
  virtual void OnMove();

  static void Describe(engine::Type& type);

 private:
  Ref<Morvik::WeaponLogicBase> weaponLogic_;
};

}  // namespace Morvik
