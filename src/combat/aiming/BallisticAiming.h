#pragma once

#include <cstdint>
#include <vector>

#include "engine/maths/Vector3.h"

namespace Morvik {

// The flight of something thrown. Angles are in radians.
class BallisticAiming {
 public:
  static constexpr float g = 9.8f;

  // Fills the first `countPoint` of the points with the arc from the cannon to the target, at the speed that
  // just carries `maxDistance`. A target that is nearer than the turret is shot over, straight ahead.
  static std::vector<engine::Vector3>& GetBallisticTarget(const engine::Vector3& turret,
                                                          const engine::Vector3& cannonForward,
                                                          const engine::Vector3& cannon,
                                                          const engine::Vector3& target, float maxDistance,
                                                          float maxAngle, float minAngle, int32_t countPoint,
                                                          std::vector<engine::Vector3>& points);
  // The steep one of the two launch angles, unless it is too steep; 0 for a target out of reach.
  static float GetAngle(float length, float height, float speed, float minAngle, float maxAngle);
};

}  // namespace Morvik
