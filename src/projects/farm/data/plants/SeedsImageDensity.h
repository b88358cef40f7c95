#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Layout of the seed images on a plot.
ENGINE_ENUM(SeedsImageDensity, int32_t, None = 0, C1 = 1, C2 = 2, C3 = 3, C4 = 4, C6 = 6, C7 = 7, C9 = 9,
            C16 = 16, C17 = 17, C24 = 24, C31 = 31, C61 = 61, C63 = 63, C66 = 66, C92 = 92, C131 = 131,
            C121 = 121, C641 = 641, C661 = 661, C1002 = 1002, C1003 = 1003, C1004 = 1004, C1005 = 1005,
            C1006 = 1006, C1040 = 1040, C10022 = 10022)

}  // namespace Morvik
