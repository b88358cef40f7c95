/*
 * Numbers the body parts; Die compares a hit's plain integer with Head.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(ColliderType, int32_t, None = 0, Body = 1, Head = 2, All = 3, Arm = 4, Leg = 5, Hand = 6,
            Foot = 7)

}  // namespace Morvik
