#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// How often something is brought up to date; UTCommon has the seconds.
ENGINE_ENUM(UTUpdate, int32_t, Micro10 = 0, Micro50 = 1, Micro100 = 2, Micro200 = 3, Micro300 = 4,
            Micro400 = 5, Micro500 = 6, Sec1 = 7, Sec5 = 8)

}  // namespace Morvik
