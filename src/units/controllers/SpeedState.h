/*
 * Numbers four paces of movement, rising from standstill to the fastest.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(SpeedState, int32_t, Idle = 0, Walk = 1, Run = 2, Sprint = 3)

}  // namespace Morvik
