#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// What an AnimationRequest asks for.
ENGINE_ENUM(AnimationType, int32_t, None = 0, Move = 1, Aiming = 2, Reload = 3, Crouch = 4, Attack = 5,
            Grenade = 6, Death = 7, Hit = 8, Jump = 9, Respawn = 10, State = 11, Shoot = 12, Climb = 13)

}  // namespace Morvik
