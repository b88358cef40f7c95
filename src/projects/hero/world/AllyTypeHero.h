/*
 * Kinds of ally, numbered explicitly so that reordering them changes no value.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(AllyTypeHero, int32_t, None = 0, Princess = 1, Falcon = 2, Archer = 3, Fairy = 4, Wizard = 5)

}  // namespace Morvik
