#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceSelectableObject.h"
#include "data/stats/Settings.h"
#include "economy/prices/IPrice.h"

namespace Morvik {

// A weapon that the player buys and upgrades.
class ReferenceWeapon : public ReferenceSelectableObject {
 public:
  Ref<Settings> settings = New<Settings>();
  // Of the purchase and of each upgrade: it grows with the player's record of this weapon.
  Ref<IPrice> price;

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceWeapons : public ReferenceCollectionOf<ReferenceWeapon, ReferenceType::Weapons> {};

}  // namespace Morvik
