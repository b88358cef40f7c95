#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Down and Up last one frame, Press as long as the button is held.
ENGINE_ENUM(ButtonMode, int32_t, Down = 0, Press = 1, Up = 2)

}  // namespace Morvik
