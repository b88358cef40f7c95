#pragma once

#include <BulletDynamics/Dynamics/btRigidBody.h>

#include <vector>

#include "engine/physics/Wheel.h"

namespace engine::detail {

class BodyProxy;
class PhysicsWorld;

// A wheel in Bullet's world. It has no shape: a ray finds the ground, and the spring and the tyre push the
// body there. Within a step the wheels take turns several times, so that they agree on who carries how much.
class WheelProxy {
 public:
  WheelProxy(PhysicsWorld& world, Wheel* wheel);
  ~WheelProxy();
  WheelProxy(const WheelProxy&) = delete;

  // A sleeping car drives off.
  void WakeBody();
  // Before the bodies move.
  static void PushBodies(const std::vector<WheelProxy*>& wheels, float seconds);

 private:
  // One direction in which it pushes, with all that it has pushed in this step.
  struct Row {
    btVector3 direction;
    btVector3 arm;        // from the body's centre of mass
    btVector3 groundArm;  // and from that of what it stands on
    btScalar mass = 0;    // that one unit of speed in this direction has to move
    btScalar sum = 0;
  };

  void FindGround(float seconds);
  void Prepare(Row& row, const btVector3& direction, const btVector3& point);
  btScalar Speed(const Row& row) const;  // of the body against the ground
  void Push(Row& row, btScalar impulse);
  void PushAway();
  void HoldGround();
  void Roll(float seconds);

  PhysicsWorld& world_;
  Wheel* const wheel_;
  size_t place_;  // in the world's list
  BodyProxy* body_ = nullptr;
  btRigidBody* ground_ = nullptr;      // if it can be moved
  btVector3 groundVelocity_{0, 0, 0};  // if code moves it
  Row up_, along_, across_;
  btScalar softness_ = 0;  // of the spring, for each unit of its push
  btScalar wanted_ = 0;    // speed with which it pushes the body up
  btScalar motor_ = 0;     // impulse of the whole step
  btScalar brake_ = 0;     // the largest one of the brake
  btScalar braked_ = 0;
  float spin_ = 0;  // degrees a second
};

}  // namespace engine::detail
