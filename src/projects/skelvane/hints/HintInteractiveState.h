/*
 * Lists states numbered 0 to 6, held as int32_t, without any logic.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(HintInteractiveState, int32_t, Unavailable = 0, Active = 1, Inactive = 2, Ongoing = 3,
            TeammateNeedHelp = 4, NeedTeammate = 5, Competed = 6)

}  // namespace Morvik
