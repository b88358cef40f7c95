#pragma once

#include <cstdint>

#include "engine/objects/Enum.h"

namespace Morvik {

// None and Bullet have no flight.
ENGINE_ENUM(ShellType, int32_t, None = 0, Missile = 1, Grenade = 2, Bullet = 3, PhysicsGrenade = 4)

}  // namespace Morvik
