#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Behaviours under which a bot queues its actions.
ENGINE_ENUM(AIBehaviourName, int32_t, Calmness = 0, Interest = 1, Aggression = 2, Fear = 3, Panic = 4,
            Finder = 5)

}  // namespace Morvik
