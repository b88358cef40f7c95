#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Why a unit is put into a slot.
ENGINE_ENUM(UnitAction, int32_t, Moved = 0, Merged = 1, Bought = 2, BoughtFast = 3, Generated = 4,
            Removed = 5, GeneratedGold = 6)

}  // namespace Morvik
