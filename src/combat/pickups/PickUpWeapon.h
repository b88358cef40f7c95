#pragma once

#include "combat/pickups/PickUpBase.h"
#include "data/references/ReferenceGetter.h"

namespace engine {
class Collider;
}

namespace Morvik {

// A weapon that goes to the switcher on the object of the collider which touches it.
class PickUpWeapon : public PickUpBase {
 public:
  ReferenceGetter dataWeapon;  // the player's record for which it stands, if any

  ReferenceGetter& DataWeapon() { return dataWeapon; }

  using PickUpBase::Interact;
  bool Interact(engine::Collider* other, bool force) override;
  bool Interact(engine::Collider* other) override { return Interact(other, false); }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
