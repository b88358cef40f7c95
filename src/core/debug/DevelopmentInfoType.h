/*
 * Numbers the labels that DevelopmentInfo can show or hide.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(DevelopmentInfoType, int32_t, None = 0, Version = 1, FPS = 2, Ping = 3, CPUInfo = 4, GPUInfo = 5,
            Ram = 6)

}  // namespace Morvik
