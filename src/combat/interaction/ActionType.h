#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Interactions that are played as a mini-game.
ENGINE_ENUM(ActionType, int32_t, None = 0, Pump = 1, EscapeBoat = 2, CageUpgrade = 3, Propeller = 4,
            MoveToCage = 5, CageEscapeTool = 6)

}  // namespace Morvik
