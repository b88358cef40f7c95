#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

// One step in the use of a weapon.
class IWeaponAction : public virtual engine::Interface {
 public:
  virtual void Execute() = 0;
};

}  // namespace Morvik
