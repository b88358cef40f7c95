/*
 * Names the kinds of enemy under written-out numbers, so that adding one at the end leaves the
 * others unchanged.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(EnemyTypeHero, int32_t, None = 0, Bomber = 1, Big = 2, Shielder = 3, Simple = 4, Sword = 5,
            Axe = 6, Boss1 = 7, Boss2 = 8, Boss3 = 9, Boss4 = 10, Boss5 = 11, Bomb = 12, Helmet = 13,
            BigJaw = 14, Zinger = 15, KinHelmet = 16, Spear = 17, Kamikaze = 18, Mace = 19)

}  // namespace Morvik
