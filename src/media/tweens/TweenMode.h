#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// PingPong returns to the start value within the same cycle.
ENGINE_ENUM(TweenMode, int32_t, PingPong = 0, OneWay = 1)

}  // namespace Morvik
