/*
 * Numbers the kinds of weapon by which models are matched with the points that hold them.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(WeaponClass, int32_t, None = 0, AssaultRifle = 1, MachineGun = 2, Rifle = 3, RocketLauncher = 4,
            Shotgun = 5, SniperRifle = 6, Grenade = 7, Turret = 8, HandGun = 9, Melee = 10)

}  // namespace Morvik
