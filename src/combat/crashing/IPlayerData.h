#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace Morvik {

// A shooter's player, on the root object of his unit.
class IPlayerData : public virtual engine::Interface {
 public:
  // The number of the weapon in his hands.
  virtual int32_t Weapon() = 0;
  virtual void Suicide() = 0;
};

}  // namespace Morvik
