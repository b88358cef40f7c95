#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// How a patrol goes on at the end of its way.
ENGINE_ENUM(PatrolMode, int32_t, PingPong = 0, Cycle = 1, OneWay = 2, Random = 3)

}  // namespace Morvik
