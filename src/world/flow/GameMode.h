/*
 * Numbers the modes by which GameModeContainer finds its parameters.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(GameMode, int32_t, Solo = 0, Duet = 1, Squad = 2)

}  // namespace Morvik
