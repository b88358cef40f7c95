#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// The stick gives a direction in the world; or throttle and steering.
ENGINE_ENUM(ControlType, int32_t, Absolute = 0, Relative = 1)

}  // namespace Morvik
