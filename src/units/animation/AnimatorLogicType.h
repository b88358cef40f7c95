#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Picks the strategy that drives a unit's animator.
ENGINE_ENUM(AnimatorLogicType, int32_t, None = 0, RifleAnimsetPro = 1, ToonSoldiers = 2, SimplePack = 3,
            Animation = 4, Skelvane = 5)

}  // namespace Morvik
