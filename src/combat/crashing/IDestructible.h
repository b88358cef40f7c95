#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace Morvik {

// Shows the damage to the crashable object beside it.
class IDestructible : public virtual engine::Interface {
 public:
  virtual void ApplyDamage(int32_t damage) = 0;
};

}  // namespace Morvik
