#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// What a tap on the garden does.
ENGINE_ENUM(GardenMode, int32_t, None = 0, Income = 1, AddPlants = 2)

}  // namespace Morvik
