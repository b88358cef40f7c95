/*
 * Names a plant's kind; None also answers for a missing reference.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(PlantType, int32_t, None = 0, Carrot = 1)

}  // namespace Morvik
