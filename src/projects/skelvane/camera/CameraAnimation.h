/*
 * Names the camera's animations; a system in use is marked with one of these values, which also
 * finds it again.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(CameraAnimation, int32_t, None = 0, Sprint = 1, Heli = 2, SpeedUp = 3, Concentration = 4,
            DoorCutThrough = 5, DoorRam = 6, WindowEscape = 7, Zoom = 8, HeadStrike = 9, FieldOfView = 10,
            Matrix = 11, ViewPort = 12, PointAnimation = 13, DeltaplanEscape = 14)

}  // namespace Morvik
