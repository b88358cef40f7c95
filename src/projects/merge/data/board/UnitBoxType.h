#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// The look of a closed box.
ENGINE_ENUM(UnitBoxType, int32_t, Usual = 0, Shop = 1, Gold = 2)

}  // namespace Morvik
