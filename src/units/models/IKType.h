#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// The view that a goal for a hand or a foot serves.
ENGINE_ENUM(IKType, int32_t, None = 0, FirstPerson = 1, ThirdPerson = 2)

}  // namespace Morvik
