/*
 * Tells interstitial requests from banner ones by fixed 32-bit values.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(RequestADSType, int32_t, Interstitial = 0, Banner = 1)

}  // namespace Morvik
