/*
 * Numbers the three kinds of adverts with fixed 32-bit values.
 */
#pragma once

#include <cstdint>

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(AdType, int32_t, Rewarded = 0, Interstitial = 1, Banner = 2)

}  // namespace Morvik
