#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// The player's stored choice. The view itself is always a perspective one.
ENGINE_ENUM(CameraMode, int32_t, Perspective = 0, Ortographic = 1)

}  // namespace Morvik
