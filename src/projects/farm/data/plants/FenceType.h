#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// The fence around a plot.
ENGINE_ENUM(FenceType, int32_t, None = 0, CornerBot = 1, CornerLeft = 2, CornerTop = 3, CornerRight = 4,
            Centered4 = 5)

}  // namespace Morvik
