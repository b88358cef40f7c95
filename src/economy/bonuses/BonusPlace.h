#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// The section of the shop that offers a bonus.
ENGINE_ENUM(BonusPlace, int32_t, None = 0, Shop = 1, Boosts = 2, Sale = 4)

}  // namespace Morvik
