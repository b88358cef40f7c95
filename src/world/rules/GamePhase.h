/*
 * Numbers the phases of a match; GameRulesBase sends these numbers to other clients.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(GamePhase, int32_t, WaitingForPlayers = 0, Game = 1, Result = 2, WaitingForStart = 3,
            WaitingForExit = 4, Moving = 101, Aiming = 102, Fly = 103)

}  // namespace Morvik
