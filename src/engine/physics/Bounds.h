#pragma once

#include <algorithm>

#include "engine/maths/Vector3.h"

namespace engine {

// A box along the axes of the world.
struct Bounds {
  Vector3 min;
  Vector3 max;

  Vector3 Center() const { return (min + max) / 2; }
  Vector3 Size() const { return max - min; }
  // Grows until the point is inside.
  void Include(const Vector3& point) {
    min = {std::min(min.x, point.x), std::min(min.y, point.y), std::min(min.z, point.z)};
    max = {std::max(max.x, point.x), std::max(max.y, point.y), std::max(max.z, point.z)};
  }
};

}  // namespace engine
