#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Kinds of texts, for those who write them.
ENGINE_ENUM(LocalizationType, int32_t, All = -1, None = 0, Interface = 1, Task = 2, Vehicle = 3, Module = 4,
            Tutorial = 5, Combo = 6, Vote = 7, Tip = 8)

}  // namespace Morvik
