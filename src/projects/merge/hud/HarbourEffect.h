#pragma once

#include <cstdint>

#include "engine/scene/Transform.h"

namespace Morvik {

// An effect of the harbour, which a window that opens meanwhile covers. None begins while one is open.
class HarbourEffect {
 public:
  static void Play(int32_t id, engine::Transform* place);
  static bool IsInSight();
};

}  // namespace Morvik
