#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Whether a reward is added to the balance or multiplies it.
ENGINE_ENUM(RRUType, int32_t, Addition = 0, Multiplication = 1)

}  // namespace Morvik
