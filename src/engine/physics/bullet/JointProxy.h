#pragma once

#include <BulletDynamics/ConstraintSolver/btGeneric6DofSpring2Constraint.h>

#include <memory>

#include "engine/physics/BallJoint.h"

namespace engine::detail {

class BodyProxy;
class PhysicsWorld;

// A joint in Bullet's world, where it exists while both bodies do.
class JointProxy {
 public:
  JointProxy(PhysicsWorld& world, BallJoint* joint);
  ~JointProxy();
  JointProxy(const JointProxy&) = delete;

  // Before each step.
  void Hold();
  void Release();
  float Speed() const;  // of the faster body; 0 while nothing is tied
  // What stops one body on its way stops the other one too, or the joint would be torn. Whether that was
  // news.
  bool ShareFreePart();

 private:
  void Tie();

  PhysicsWorld& world_;
  BallJoint* const joint_;
  size_t place_;  // in the world's list
  BodyProxy* own_ = nullptr;
  BodyProxy* other_ = nullptr;
  std::unique_ptr<btGeneric6DofSpring2Constraint> constraint_;
};

}  // namespace engine::detail
