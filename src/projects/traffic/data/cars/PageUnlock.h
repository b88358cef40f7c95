#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// How a car that is not owned from the start is obtained.
ENGINE_ENUM(PageUnlock, int32_t, Buy = 0, Ads = 1)

}  // namespace Morvik
