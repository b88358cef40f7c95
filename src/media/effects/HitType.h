/*
 * The kinds of hit; None makes the effects service play nothing.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(HitType, int32_t, None = -1, Bullet = 0, Explosion = 1, Melee = 2)

}  // namespace Morvik
