/*
 * Registers by name the fields that pair an animator controller with a weapon class, the pair by
 * which WeaponStorage chooses a weapon's animations.
 */
#include "combat/weapons/storage/WeaponAnimatorController.h"

#include "engine/animation/AnimatorController.h"
#include "engine/objects/Type.h"

namespace Morvik {

void WeaponAnimatorController::Describe(engine::Type& type) {
  type.Field("name", &WeaponAnimatorController::name);
  type.Field("animatorController", &WeaponAnimatorController::animatorController);
  type.Field("weaponClass", &WeaponAnimatorController::weaponClass);
}
ENGINE_TYPE(WeaponAnimatorController)

}  // namespace Morvik
