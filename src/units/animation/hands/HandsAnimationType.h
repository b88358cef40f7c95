#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// What first-person hands are asked to do. A request that names none reads as Reload.
ENGINE_ENUM(HandsAnimationType, int32_t, None = -1, Reload = 0, ReloadShell = 1, Fire = 2, Take = 3, Idle = 4,
            ReloadEmpty = 5)

}  // namespace Morvik
