/*
 * The phases of a jump; FPController starts out in Land.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(JumpState, int32_t, None = -1, Start = 0, Air = 1, Land = 2)

}  // namespace Morvik
