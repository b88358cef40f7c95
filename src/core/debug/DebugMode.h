#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Levels of the log channels.
ENGINE_ENUM(DebugMode, int32_t, Log = 0, Warning = 1, Error = 2)

}  // namespace Morvik
