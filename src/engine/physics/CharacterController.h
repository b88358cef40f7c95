#pragma once

#include "engine/physics/CapsuleCollider.h"

namespace engine {

// An upright capsule that code walks through the world: it stops at what is solid, slides along walls and
// climbs ramps and steps. It needs no body to be noticed by triggers, and nothing pushes it.
class CharacterController : public CapsuleCollider {
 public:
  float slopeLimit = 45;    // degrees; what is steeper is a wall
  float stepOffset = 0.3f;  // the highest step that it climbs

  // Whether its last move ended on the ground.
  bool IsGrounded() const { return isGrounded_; }
  // By so many metres, as far as it gets. It doesn't fall by itself, and doesn't move while it is off.
  void Move(const Vector3& motion);
  // Walks at a velocity, whose y doesn't count, and falls. Answers whether it is on the ground then.
  bool SimpleMove(const Vector3& velocity, float seconds);

  SceneObject* Carrier() const override;

  static void Describe(engine::Type& type);

 private:
  class Walk;

  float fallSpeed_ = 0;
  bool isGrounded_ = false;
};

}  // namespace engine
