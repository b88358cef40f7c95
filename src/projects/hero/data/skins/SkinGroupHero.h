/*
 * Gives the groups of skins fixed numbers, with None as zero.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(SkinGroupHero, int32_t, None = 0, Simple = 1, Additional = 2)

}  // namespace Morvik
