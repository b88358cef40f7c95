#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Surfaces that items are spawned on.
ENGINE_ENUM(SpawnPointType, int32_t, None = 0, Floor = 1, Ground = 2, Chair = 4, TableLow = 5, Table = 6,
            ShelfLow = 7, Shelf = 8, Wall = 9, Barrel = 10, TrashCan = 11, Bed = 12)

}  // namespace Morvik
