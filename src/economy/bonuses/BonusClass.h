/*
 * Numbers the classes of bonus from None, 0, to Magnet, 5.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(BonusClass, int32_t, None = 0, Speed = 1, Radius = 2, X2 = 3, Plus10 = 4, Magnet = 5)

}  // namespace Morvik
