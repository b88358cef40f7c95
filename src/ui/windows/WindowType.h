#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// What a window announces when it opens and closes; None announces nothing.
ENGINE_ENUM(WindowType, int32_t, None = 0, Settings = 1, Menu = 2, Indicators = 3, Result = 4, Main = 5)

}  // namespace Morvik
