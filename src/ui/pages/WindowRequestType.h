#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// OnlyShow opens the windows asked for and leaves all others as they are.
ENGINE_ENUM(WindowRequestType, int32_t, None = 0, OnlyShow = 1)

}  // namespace Morvik
