#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// How an enemy is in the way: it merely stands there, jumps at the hero's head, or swings its axe.
ENGINE_ENUM(EnemyWayHero, int32_t, Stands, Jumps, Swings)

}  // namespace Morvik
