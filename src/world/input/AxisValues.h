#pragma once

#include <cstdint>

#include "engine/objects/Map.h"
#include "engine/objects/Object.h"
#include "world/input/Axis.h"

namespace Morvik {

// All axes in one message, by their numbers. Its sender fills the same one anew each frame: copy what you
// need.
class AxisValues : public engine::Object, public engine::Map<int32_t, float> {
 public:
  // 0 for an axis that isn't reported.
  float Of(Axis axis) const {
    const float* value = find(static_cast<int32_t>(axis));
    return value ? *value : 0;
  }
};

}  // namespace Morvik
