/*
 * Numbers weapons differently from WeaponClass: Rifle is 1 here but 3 there.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(WeaponName, int32_t, Pistol = 0, Rifle = 1, Shotgun = 2)

}  // namespace Morvik
