/*
 * Tells the two kinds of game apart by fixed numbers.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(GameType, int32_t, Hiding = 0, Cards = 1)

}  // namespace Morvik
