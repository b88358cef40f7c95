/*
 * Numbers the sets of rules, with zero for no rules.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(Rules, int32_t, None = 0, BattleRoyale = 1, Deathmatch = 2, TeamDeathmatch = 3)

}  // namespace Morvik
