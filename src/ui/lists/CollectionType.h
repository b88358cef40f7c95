#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// What a list draws: the player's records, or those of the catalogue.
ENGINE_ENUM(CollectionType, int32_t, None = 0, Datas = 1, Refs = 2)

}  // namespace Morvik
