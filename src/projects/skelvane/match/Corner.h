#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Bottom left, top left, top right, bottom right.
ENGINE_ENUM(Corner, int32_t, None = 0, BL = 1, TL = 2, TR = 3, BR = 4)

}  // namespace Morvik
