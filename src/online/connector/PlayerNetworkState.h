/*
 * Names a player's network states and fixes their numbers.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(PlayerNetworkState, int32_t, Offline = 0, InMenu = 1, InGame = 2, InSquad = 3)

}  // namespace Morvik
