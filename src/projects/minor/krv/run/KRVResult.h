#pragma once

#include "engine/objects/Enum.h"

namespace Morvik::KRV {

// Outcome of one shot, and of a run.
ENGINE_ENUM(KRVResult, int32_t, None = 0, Kill = 1, OutOfAmmo = 2, MissionComplete = 3, YouAreDead = 4,
            NotAvailable = 5)

}  // namespace Morvik::KRV
