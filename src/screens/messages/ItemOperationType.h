#pragma once

#include <cstdint>

#include "engine/objects/Enum.h"

namespace Morvik {

// What the player wants to do with an entry of the shop.
ENGINE_ENUM(ItemOperationType, int32_t, Buy = 0, Sell = 1, Set = 2, Unlock = 3)

}  // namespace Morvik
