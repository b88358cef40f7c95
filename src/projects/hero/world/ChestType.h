/*
 * Numbers the kinds of chest explicitly, so that adding a kind need not renumber the others.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(ChestType, int32_t, None = 0, Weapon = 1, KingGift = 2, KingGiftx2 = 3, SmallGold = 4,
            BigGold = 5, Quest = 6, QuestSecond = 7, Steel = 8, Ghost = 9, Epic = 10, Uncommon = 11,
            Initial = 12, Rusty = 13, LevelFinal = 14, HeroWeapon = 15)

}  // namespace Morvik
