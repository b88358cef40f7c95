/*
 * Ranks plants by rarity; ReferencePlants needs one colour for each entry.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(PlantRarity, int32_t, common = 0, uncommon = 1, rare = 2, legendary = 3)

}  // namespace Morvik
