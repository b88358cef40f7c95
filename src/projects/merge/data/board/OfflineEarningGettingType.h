#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// The number multiplies the collected amount.
ENGINE_ENUM(OfflineEarningGettingType, int32_t, Usual = 1, Ads = 2, Gems = 3)

}  // namespace Morvik
