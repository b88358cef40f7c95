/*
 * Finds a weapon's record by comparing reference ids in the order of the items.
 */
#include "combat/weapons/DataWeaponBase.h"

namespace Morvik {

DataWeaponBase* DataWeaponsBase::GetWeapon(const std::string& weaponId) {
  for (Data* record : Items()) {
    if (record->ReferenceId() == weaponId) return As<DataWeaponBase>(record);
  }
  return nullptr;
}

}  // namespace Morvik
