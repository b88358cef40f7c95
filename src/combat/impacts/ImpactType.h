/*
 * Names the impacts that ImpactFactory can make; None makes nothing.
 */
#pragma once

#include <cstdint>

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(ImpactType, int32_t, None = 0, Permanent = 1, Periodic = 2, Timer = 3)

}  // namespace Morvik
