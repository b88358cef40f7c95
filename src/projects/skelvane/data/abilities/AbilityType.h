/*
 * Tells abilities from items, so that records can be picked by kind.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(AbilityType, int32_t, Ability = 0, Item = 1)

}  // namespace Morvik
