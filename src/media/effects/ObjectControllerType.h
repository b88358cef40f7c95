#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Objects that abilities leave on the map.
ENGINE_ENUM(ObjectControllerType, int32_t, None = 0, Stench = 1, Vomit = 2, Trap = 3)

}  // namespace Morvik
