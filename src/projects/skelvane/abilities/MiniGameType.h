#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// First value of the net event MiniGame.
ENGINE_ENUM(MiniGameType, int32_t, None = 0, Interaction = 1, CageUpgrade = 2, EscapeTool = 3,
            CageStarted = 4, CageFailure = 5, CageSuccess = 6, ManagedAction = 7)

}  // namespace Morvik
