#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Where the next entry of a list goes.
ENGINE_ENUM(CellDirection, int32_t, Up = 0, Down = 1, Left = 2, Right = 3)

}  // namespace Morvik
