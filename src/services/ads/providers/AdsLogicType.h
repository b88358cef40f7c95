/*
 * Names the networks; AdsPlacementBase makes logics for AppLovin and IronSource only.
 */
#pragma once

#include <cstdint>

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(AdsLogicType, int32_t, None = 0, Engine = 1, Admob = 2, Facebook = 3, IronSource = 4,
            AppLovin = 5)

}  // namespace Morvik
