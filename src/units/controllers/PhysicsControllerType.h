#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Which body moves a unit.
ENGINE_ENUM(PhysicsControllerType, int32_t, Rigidbody = 0, CharacterController = 1)

}  // namespace Morvik
