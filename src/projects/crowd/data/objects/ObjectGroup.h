#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Groups of what the player owns for the crowd. Effects are grouped by the moment they decorate.
ENGINE_ENUM(ObjectGroup, int32_t, None = 0, Recruit = 1, Permanent = 2, Kill = 3, Victory = 4)

}  // namespace Morvik
