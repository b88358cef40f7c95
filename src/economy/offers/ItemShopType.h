/*
 * Tells what kind of thing an IShopEntity is. The numbers are written out, so reordering the
 * entries does not change them.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(ItemShopType, int32_t, ItemEmpty = 0, ItemPrimary = 1, ItemSecondary = 2, ItemConsumable = 3,
            ItemHelmet = 4, ItemVest = 5, ItemTurret = 6, ItemGrenade = 7, ItemBags = 8, ItemJacket = 9,
            ItemGloves = 10, ItemGlasses = 11, ItemHead = 12, ItemNeck = 13, ItemPants = 14, ItemBoots = 15)

}  // namespace Morvik
