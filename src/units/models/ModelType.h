/*
 * Tells kinds of models apart; a plain Model answers None.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(ModelType, int32_t, None = 0, Unit = 1, Weapon = 2, Item = 3)

}  // namespace Morvik
