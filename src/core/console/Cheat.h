#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Commands of the development console.
ENGINE_ENUM(Cheat, int32_t, None = 0, Debug = 1, Resources = 2, Expa = 3, Suicide = 4, GameType = 5,
            SetMap = 6, TimeScale = 7)

}  // namespace Morvik
