/*
 * Makes weaponClass known to the engine as a field of the type.
 */
#include "combat/weapons/WeaponPoint.h"

#include "engine/objects/Type.h"

namespace Morvik {

void WeaponPoint::Describe(engine::Type& type) { type.Field("weaponClass", &WeaponPoint::weaponClass); }
ENGINE_TYPE(WeaponPoint)

}  // namespace Morvik
