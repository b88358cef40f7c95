/*
 * Lists the kinds of tips, with None for a tip that has no kind.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(TipType, int32_t, None = -1, Weapon = 0, Map = 1, Ability = 2, Shop = 3)

}  // namespace Morvik
