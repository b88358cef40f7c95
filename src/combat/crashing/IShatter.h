#pragma once

#include "engine/maths/Vector3.h"
#include "engine/objects/Object.h"

namespace Morvik {

// Splinters the crashable object beside it where that is hit.
class IShatter : public virtual engine::Interface {
 public:
  virtual void Shatter(const engine::Vector3& point) = 0;
};

}  // namespace Morvik
