#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// A unit in a slot of the board: Hidden in a closed box, Normal on the board, Busy on the track.
ENGINE_ENUM(UnitState, int32_t, Hidden = 0, Normal = 1, Busy = 2)

}  // namespace Morvik
