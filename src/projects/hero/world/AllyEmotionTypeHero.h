#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// What moves a captive to speak.
ENGINE_ENUM(AllyEmotionTypeHero, int32_t, PlayerDeath = 0, EnemyDeath = 1, NearDeath = 2,
            PlayerApproaching = 3, BigPunched = 4)

}  // namespace Morvik
