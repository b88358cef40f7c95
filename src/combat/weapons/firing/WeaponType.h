/*
 * Lists the kinds of weapon, from which WeaponLogic::Create picks a class.
 */
#pragma once

#include <cstdint>

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(WeaponType, int32_t, Melee = 0, Ray = 1, Shell = 2, Grenader = 3, Spawner = 4)

}  // namespace Morvik
