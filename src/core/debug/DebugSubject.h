#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Channels of the log. The DEV ones belong to single developers.
ENGINE_ENUM(DebugSubject, int32_t, None = -1, GD = 0, PROG = 10, DEV1 = 11, DEV2 = 12, DEV3 = 13, DEV4 = 14,
            DEV5 = 15, SOUND = 20, ART3D = 30)

}  // namespace Morvik
