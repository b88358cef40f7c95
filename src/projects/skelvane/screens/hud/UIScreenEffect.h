/*
 * Numbers the two screen effects, with zero for no effect.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(UIScreenEffect, int32_t, None = 0, DarkAround = 1, ColoredBorder = 2)

}  // namespace Morvik
