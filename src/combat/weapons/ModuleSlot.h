#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Places of a weapon that take a module.
ENGINE_ENUM(ModuleSlot, int32_t, None = 0, Cage = 1, Muzzle = 2, Butt = 3, Zevier = 4, Bolt = 5)

}  // namespace Morvik
