/*
 * Tells kinds of boost icon apart; None stands until Initialize runs.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(BoostIconType, int32_t, None = 0, TimeLap = 1, TimeMoney = 2)

}  // namespace Morvik
