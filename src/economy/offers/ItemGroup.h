#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// The section of a shooter's shop.
ENGINE_ENUM(ItemGroup, int32_t, None = 0, Weapons = 1, Items = 2, Consumables = 3)

}  // namespace Morvik
