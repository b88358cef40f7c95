#pragma once

#include <cstdint>

#include "engine/objects/Enum.h"

namespace Morvik {

// Whose stats a bonus changes.
ENGINE_ENUM(BuffInteractorType, int32_t, None = 0, Unit = 1, Weapon = 2)

}  // namespace Morvik
