/*
 * Names the kinds of weapon under fixed numbers, with -1 for none.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(WeaponHeroType, int32_t, None = -1, Shield = 0, Bow = 1, Sword = 2, Axe = 3, Bomb = 4,
            Shakram = 5, Hammer = 6, Knives = 7, Mace = 8, MagicStick = 9, Spear = 10, ThrowingSpear = 11)

}  // namespace Morvik
