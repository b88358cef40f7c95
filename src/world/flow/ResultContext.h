#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Why results are shown.
ENGINE_ENUM(ResultContext, int32_t, None = 0, CalculatedResult = 1, PlayerDead = 2, TabPressed = 3)

}  // namespace Morvik
