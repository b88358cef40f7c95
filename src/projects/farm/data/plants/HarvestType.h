#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// The animation of a harvest.
ENGINE_ENUM(HarvestType, int32_t, None = 0, Clone = 1, JumpRandom = 2)

}  // namespace Morvik
