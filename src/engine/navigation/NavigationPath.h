#pragma once

#include <algorithm>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/objects/Enum.h"

namespace engine {

// A partial path ends as near to its target as one can get.
ENGINE_ENUM(PathStatus, int32_t, Complete, Partial, None)

// What Navigation::FindPath has found. One that is used again needs no new memory.
struct NavigationPath {
  PathStatus status = PathStatus::None;
  std::vector<Vector3> corners;  // with its start and its end

  // The first ones, as many as the buffer holds. Answers their number.
  int32_t CopyCorners(std::span<Vector3> buffer) const {
    const size_t count = std::min(corners.size(), buffer.size());
    std::copy_n(corners.begin(), count, buffer.begin());
    return static_cast<int32_t>(count);
  }
};

}  // namespace engine
