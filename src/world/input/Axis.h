#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// The names are also those of the engine's input axes.
ENGINE_ENUM(Axis, int32_t, Horizontal = 0, Vertical = 1, Mouse_X = 2, Mouse_Y = 3, Mouse_Scroll = 4)

}  // namespace Morvik
