/*
 * Lists the equipment slots of shop items. None and Empty are different values, and ShopEntity
 * starts with Empty.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(WeaponSlot, int32_t, None = 0, Primary = 1, Secondary = 2, Consumable = 3, Turret = 4,
            Grenade = 5, Empty = 6, Helmet = 7, Bags = 8, Vest = 9, Jacket = 10, Gloves = 11, Glasses = 12,
            Neck = 13, Boots = 14, Pants = 15)

}  // namespace Morvik
