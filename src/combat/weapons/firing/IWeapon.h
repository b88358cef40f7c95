#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

class IWeapon : public virtual engine::Interface {
 public:
  // One shot, whatever the rate of fire says.
  virtual void Use() = 0;
  // The wait for the next shot begins now.
  virtual void UpdateTimer() = 0;
};

}  // namespace Morvik
