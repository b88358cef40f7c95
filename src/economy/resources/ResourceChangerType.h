#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Which actors a resource changer counts. "Surv" are survivors, "Man" is the hunter.
ENGINE_ENUM(ResourceChangerType, int32_t, None = 0, Mine = 1, Ally = 2, Team = 3, MineSurv = 4, MineMan = 5,
            AllySurv = 6, AllyMan = 7, MineSurvFullHP = 10, Mine3Minutes = 11)

}  // namespace Morvik
