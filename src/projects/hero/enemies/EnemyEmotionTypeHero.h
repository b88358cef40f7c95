#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// What moves an enemy to show his feelings.
ENGINE_ENUM(EnemyEmotionTypeHero, int32_t, PlayerDeath = 0, EnemyDeath = 1, NearDeath = 2,
            PlayerApproaching = 3, BigPunched = 4)

}  // namespace Morvik
