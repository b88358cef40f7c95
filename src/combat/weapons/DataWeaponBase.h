#pragma once

#include "combat/weapons/ReferenceWeaponBase.h"
#include "data/records/DataSelectableObjects.h"

namespace Morvik {

// A weapon of the player that is chosen or not, and nothing more.
class DataWeaponBase : public DataSelectableObject {
 public:
  ReferenceWeaponBase* Reference() override { return As<ReferenceWeaponBase>(Data::Reference()); }
};

class DataWeaponsBase : public DataSelectableObjectsOf<DataWeaponBase, ReferenceType::Weapons> {
 public:
  // The first with that reference id; none, without a word, for an unknown one.
  DataWeaponBase* GetWeapon(const std::string& weaponId);
};

}  // namespace Morvik
