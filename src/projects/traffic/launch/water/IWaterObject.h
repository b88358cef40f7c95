#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

// Something that floats.
class IWaterObject : public virtual engine::Interface {
 public:
  virtual bool InWater() = 0;
  // The water lifts it, and brakes it.
  virtual void InWaterStay() = 0;
  virtual void SlowDown() = 0;
};

}  // namespace Morvik
