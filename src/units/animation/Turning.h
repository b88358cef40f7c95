#pragma once

#include "engine/maths/Vector3.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

// The ways in which models turn to what they aim at. Each call is the turn of one frame: `rate` is the part
// of the remaining angle that a second would cover. Without a direction nothing turns.
class Turning {
 public:
  static engine::Vector3 Flat(const engine::Vector3& direction) { return {direction.x, 0, direction.z}; }
  // Degrees about the up axis, from where the root looks to the direction.
  static float AngleTo(engine::Transform* root, const engine::Vector3& direction);

  // To look along a direction in the world.
  static void Along(engine::Transform* root, const engine::Vector3& direction, float rate);
  // To look at a point, staying upright.
  static void Face(engine::Transform* root, const engine::Vector3& point, float rate);
  // For the models of crowds: the local rotation looks along the direction, or else the root turns about its
  // own vertical axis.
  static void InPlace(engine::Transform* root, const engine::Vector3& direction, float rate,
                      bool lookRotation);
};

}  // namespace Morvik
