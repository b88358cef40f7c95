#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// The property of a transform that a simple tween drives.
ENGINE_ENUM(TweenParameter, int32_t, Scale = 0, Rotation = 1, Position = 2, EulerAngles = 3)

}  // namespace Morvik
