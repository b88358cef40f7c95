/*
 * Passes the hero's events on to the weapon's logic, which the first of them creates if nobody has
 * asked for it before. Without logic they have no effect.
 */
#include "projects/hero/weapons/WeaponSimpleMonoBase.h"

#include "engine/objects/Type.h"
#include "projects/hero/weapons/WeaponLogicBase.h"

namespace Morvik {

Ref<WeaponLogicBase> WeaponSimpleMonoBase::Init() { return nullptr; }

WeaponLogicBase* WeaponSimpleMonoBase::WeaponLogic() {
  // The logic is stored before its own Init runs. A null result isn't remembered, so the next call
  // tries again.
  if (!weaponLogic_ && (weaponLogic_ = Init())) weaponLogic_->Init(weaponRef, this);
  return weaponLogic_;
}

void WeaponSimpleMonoBase::OnColliderEnter(engine::SceneObject* other) {
  if (WeaponLogic()) WeaponLogic()->OnColliderEnter(other);
}

void WeaponSimpleMonoBase::OnDeath() {
  if (WeaponLogic()) WeaponLogic()->OnDeath();
}

void WeaponSimpleMonoBase::OnHit() {
  if (WeaponLogic()) WeaponLogic()->OnHit();
}

void WeaponSimpleMonoBase::OnJump() {
  if (WeaponLogic()) WeaponLogic()->OnJump();
}

void WeaponSimpleMonoBase::OnMove() {
  if (WeaponLogic()) WeaponLogic()->OnMove();
}

void WeaponSimpleMonoBase::Describe(engine::Type& type) {
  type.Field("weaponRef", &WeaponSimpleMonoBase::weaponRef);
}
ENGINE_TYPE(WeaponSimpleMonoBase)

}  // namespace Morvik
