#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

class IWeaponEntity;

// The entry of a unit in a catalogue.
class IUnitEntity : public virtual engine::Interface {
 public:
  virtual IWeaponEntity* PrimaryWeapon() = 0;
  virtual void SetPrimaryWeapon(IWeaponEntity* weapon) = 0;
};

}  // namespace Morvik
