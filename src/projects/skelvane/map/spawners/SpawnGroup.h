/*
 * Names the groups within which spawned things keep their distance; None exempts.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(SpawnGroup, int32_t, None = 0, PickUp = 1, Phone = 2, Heal = 4, Generator = 5, Items = 6)

}  // namespace Morvik
