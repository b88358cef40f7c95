#pragma once

#include <algorithm>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/navigation/Hurdle.h"
#include "engine/objects/Enum.h"

namespace engine {

// A partial path ends as near to its target as one can get.
ENGINE_ENUM(PathStatus, int32_t, Complete, Partial, None)

// What Navigation::FindPath has found. One that is used again needs no new memory.
struct NavigationPath {
  PathStatus status = PathStatus::None;
  std::vector<Vector3> corners;  // with its start and its end

  float Length() const;
  // The same with the effort for each hurdle on it.
  float Effort(std::span<const Hurdle> hurdles) const;
  // Where somebody is after so many metres of it. It must have a corner.
  Vector3 PlaceAfter(float metres) const;
  // The place nearest to another one on the straight line that ends at a corner.
  Vector3 NearestBefore(size_t corner, const Vector3& place) const;
  // The first ones, as many as the buffer holds. Answers their number.
  int32_t CopyCorners(std::span<Vector3> buffer) const {
    const size_t count = std::min(corners.size(), buffer.size());
    std::copy_n(corners.begin(), count, buffer.begin());
    return static_cast<int32_t>(count);
  }
};

}  // namespace engine
