#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// The stance of a unit.
ENGINE_ENUM(AnimationState, int32_t, Normal = 0, Guard = 1)

}  // namespace Morvik
