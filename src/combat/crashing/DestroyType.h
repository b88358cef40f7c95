#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Who sends the message Destroy.
ENGINE_ENUM(DestroyType, int32_t, CrashableObject = 1, HPSystem = 2, Animator = 3)

}  // namespace Morvik
