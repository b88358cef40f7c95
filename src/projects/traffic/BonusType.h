#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// What hitting a bonus object does to the score of a launch.
ENGINE_ENUM(BonusType, int32_t, None = 0, AddPoints = 1, IncreaseMultiplier = 2, SetMultiplierIfMax = 3,
            GetHeightIfMax = 4, GetLengthIfMax = 5, MultipleGold = 6, AddGold = 7)

}  // namespace Morvik
