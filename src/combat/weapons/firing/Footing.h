#pragma once

#include <cstdint>

#include "engine/maths/Vector3.h"

namespace engine {
struct RayHit;
}

namespace Morvik {

// Where a turret stands that is pointed at a surface: on the ground, not over an edge, and clear of the walls
// around it. At a wall without ground before it, that is the point itself.
engine::Vector3 FootingAt(const engine::RayHit& surface, int32_t solidLayers);

}  // namespace Morvik
