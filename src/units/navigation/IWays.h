#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace Morvik {

class Way;

// The ways of the level. None where there is no such way.
class IWays : public virtual engine::Interface {
 public:
  virtual Way* GetRandom() = 0;
  virtual Way* GetByIndex(int32_t index) = 0;
};

}  // namespace Morvik
