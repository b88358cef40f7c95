#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// How many seeds one tap buys.
ENGINE_ENUM(PlantCountMode, int32_t, PCM_1 = 0, PCM_10 = 1, PCM_Max = 2)

}  // namespace Morvik
