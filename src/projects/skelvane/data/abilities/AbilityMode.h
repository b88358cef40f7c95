#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// How an ability is used. Payloads carry it as one byte.
ENGINE_ENUM(AbilityMode, int32_t, None = 0, NoAnimation = 1)

}  // namespace Morvik
