#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

// Marks what turns a turret or a gun mount.
class IAimingSystem : public virtual engine::Interface {};

}  // namespace Morvik
