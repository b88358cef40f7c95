#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// What the launch camera does.
ENGINE_ENUM(CamState, int32_t, None = 0, Animated = 1, TargetLevel = 2, TargetCharMove = 3,
            TargetCharStop = 4, Perspective = 5, SlowToTargetChar = 6, TargetVehicleMove = 7)

}  // namespace Morvik
