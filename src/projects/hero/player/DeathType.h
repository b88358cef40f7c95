#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// How the hero died.
ENGINE_ENUM(DeathType, int32_t, None = -1, Splash = 0, Fly = 1, Bang = 2, HitMill = 3, EnemyHit = 4)

}  // namespace Morvik
