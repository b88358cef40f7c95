#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Group is an invitation to a squad.
ENGINE_ENUM(InviteType, int32_t, None = 0, Friend = 1, Group = 2)

}  // namespace Morvik
