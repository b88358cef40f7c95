#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// The occasion of an effect.
ENGINE_ENUM(EffectTarget, int32_t, None = 0, Destroy = 1, Kill = 2, Hit = 3, Shot = 4, Reloading = 5,
            Wield = 6, UnWield = 7, Dry = 8, Step = 9, PickUp = 10, Stop = 11)

}  // namespace Morvik
