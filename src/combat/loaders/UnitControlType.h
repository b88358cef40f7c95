#pragma once

#include <cstdint>

#include "engine/objects/Enum.h"

namespace Morvik {

// Who steers a unit.
ENGINE_ENUM(UnitControlType, int32_t, None = 0, Local = 1, Remote = 2, AI = 3)

}  // namespace Morvik
