/*
 * Looks up guns by id and completes their records on reading.
 */
#include "projects/minor/belmoth/data/ReferenceWeaponBelmoth.h"

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik::BELMOTH {

ReferenceWeaponBelmoth* ReferenceWeaponBelmoth::Find(const std::string& id) {
  return ExtensionsBase::GetRef<ReferenceWeaponBelmoth>(ReferenceType::Weapons, id);
}

void ReferenceWeaponBelmoth::Keys(RecordKeys& keys) {
  ReferenceSelectableObject::Keys(keys);
  // This comes after the base class, which handles the id and the prefab. A gun with the id
  // "pistol" and no prefab gets "Prefabs/Weapons/pistol.pfb"; a prefab that is set stays.
  if (keys.IsReading() && prefab.empty()) prefab = "Prefabs/Weapons/" + Id() + ".pfb";
}

void ReferenceWeaponBelmoth::Describe(engine::Type& type) {
  type.Stored("settings", &ReferenceWeaponBelmoth::settings);
  type.Field("bulletTemplate", &ReferenceWeaponBelmoth::bulletTemplate);
}
ENGINE_TYPE(ReferenceWeaponBelmoth)
ENGINE_TYPE(ReferenceWeaponsBelmoth)

}  // namespace Morvik::BELMOTH
