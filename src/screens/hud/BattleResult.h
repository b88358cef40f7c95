/*
 * Numbers the ways in which a battle can end.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(BattleResult, int32_t, Timeout = 0, Victory = 1, Defeat = 2, PlayerDead = 3, Draw = 4, Exit = 5)

}  // namespace Morvik
