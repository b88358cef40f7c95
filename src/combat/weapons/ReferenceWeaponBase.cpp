#include "combat/weapons/ReferenceWeaponBase.h"

namespace Morvik {

void ReferenceWeaponBase::Describe(engine::Type& type) {
  type.Field("settings", &ReferenceWeaponBase::settings);
}
ENGINE_TYPE(ReferenceWeaponBase)
ENGINE_TYPE(ReferenceWeaponsBase)

}  // namespace Morvik
