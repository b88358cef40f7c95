/*
 * Numbers the states of a slot explicitly, from 0 to 5.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(SlotState, int32_t, None = 0, Disabled = 1, Enabled = 2, Normal = 3, PlantOn = 4, PlantOff = 5)

}  // namespace Morvik
