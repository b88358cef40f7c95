#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// The poses of abilities and items, by their numbers in the animator.
ENGINE_ENUM(AbilityAnimationType, int32_t, None = 0, Monkery = 111, Funk = 121, Fear = 211, Frighten = 212,
            OwnBlood = 221, Beer = 241, Vomit = 242, KnockOut = 243, Trap = 301, Injection = 302, Drink = 303,
            Club = 304, Pills = 401)

}  // namespace Morvik
