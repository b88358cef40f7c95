#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// What keeps a unit from acting; several may hold at once. A unit still moves during ActionOnTheFly, but not
// during ActionFull.
ENGINE_ENUM(UnitCondition, int32_t, None = 0, Stun = 1, Panic = 2, Attack = 3, Interaction = 4,
            ActionOnTheFly = 5, ActionFull = 6, Autopilot = 7)

}  // namespace Morvik
