#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Panels that lie over a page.
ENGINE_ENUM(PanelType, int32_t, None = 0, Character = 1, Map = 4, Blueprint = 5, Workshop = 6, Info = 7,
            LootboxInfo = 8, Weapon = 9, ItemList = 10, InventoryGift = 11, Warning = 12)

}  // namespace Morvik
