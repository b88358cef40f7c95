#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// How the opening of a loot box is paid.
ENGINE_ENUM(PriceBase, int32_t, None = 0, Money = 1, ADS = 2, Keys = 3, Granted = 4, HardValute = 5,
            SoftValute = 6)

}  // namespace Morvik
