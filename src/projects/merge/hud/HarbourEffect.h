#pragma once

#include <cstdint>

#include "engine/scene/Transform.h"

namespace Morvik {

// An effect of the harbour. Effects are drawn over the windows, so there is none while one lies over the
// harbour, or somebody speaks.
class HarbourEffect {
 public:
  static void Play(int32_t id, engine::Transform* place);
  static bool IsInSight();
};

}  // namespace Morvik
