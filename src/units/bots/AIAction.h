#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Kinds of a bot's actions.
ENGINE_ENUM(AIAction, int32_t, None = 0, Rest = 1, Movement = 2, Patrol = 3, Attack = 4, Follow = 5,
            Alarm = 6, Search = 7, Use = 8)

}  // namespace Morvik
