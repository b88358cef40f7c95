#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// How an object does harm: by a blast when it breaks, by any touch, or by a touch at speed.
ENGINE_ENUM(InteractDamageType, int32_t, None = 0, Explosion = 1, StaticCollision = 2, DynamicCollision = 3)

}  // namespace Morvik
