#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// What a trap does to the units inside it.
ENGINE_ENUM(TrapLogicType, int32_t, None = 0, ForceAlert = 1, Damage = 2, Debuff = 3, Stagger = 4, Slow = 5,
            Smell = 6, FullScreenEffect = 7, Cough = 8, CharactersPenalty = 9, MGStack = 10, Quest = 11)

}  // namespace Morvik
