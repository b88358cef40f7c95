/*
 * Platform kinds for DevelopmentInfo; None makes it ask the device.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(PlatformType, int32_t, None = 0, Standalone = 1, WebGL = 2, Mobile = 3)

}  // namespace Morvik
