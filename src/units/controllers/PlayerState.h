/*
 * The states of a unit, which IUnitController::SetState takes and IPlayerContext::OnUpdateState
 * announces.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(PlayerState, int32_t, Normal = 0, Injured = 1, Knocked = 2, Imprisoned = 3, Dead = 4, Escaped = 5,
            Disconnected = 6)

}  // namespace Morvik
