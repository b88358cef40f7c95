#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Regions of a unit that can be customised.
ENGINE_ENUM(CustomizeType, int32_t, None = 0, Helmet = 1, Vest = 2, Bags = 3, Jacket = 4, Gloves = 5,
            Glasses = 6, Head = 7, Neck = 8, Pants = 9, Boots = 10, Body = 11, Extra = 12, Legs = 13)

}  // namespace Morvik
