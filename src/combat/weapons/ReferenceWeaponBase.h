#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceSelectableObject.h"
#include "data/stats/Settings.h"

namespace Morvik {

// A weapon that the player only chooses.
class ReferenceWeaponBase : public ReferenceSelectableObject {
 public:
  Ref<Settings> settings;

  static void Describe(engine::Type& type);
};

class ReferenceWeaponsBase : public ReferenceCollectionOf<ReferenceWeaponBase, ReferenceType::Weapons> {};

}  // namespace Morvik
