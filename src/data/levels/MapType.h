#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Kinds of scenes.
ENGINE_ENUM(MapType, int32_t, None = 0, Loading = 1, Hangar = 2, Tutorial = 3, Battle = 4)

}  // namespace Morvik
