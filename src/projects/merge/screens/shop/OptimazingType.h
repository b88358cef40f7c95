#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// How a long list saves work: with TypeA, only the items in view are switched on.
ENGINE_ENUM(OptimazingType, int32_t, None = 0, TypeA = 1, TypeB = 2)

}  // namespace Morvik
