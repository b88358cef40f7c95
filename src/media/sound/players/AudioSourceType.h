/*
 * Sorts sound sources into kinds, with -1 for none.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(AudioSourceType, int32_t, None = -1, Interface = 0, Music = 1, Speech = 2, Sound3D = 3)

}  // namespace Morvik
