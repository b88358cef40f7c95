#pragma once

#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {
class Transform;
class Wheel;
}  // namespace engine

namespace Morvik {

// A wheel of a car: the physical one and the one that is seen.
class WheelVisual : public engine::Component {
 public:
  Ref<engine::Wheel> wheelCollider;       // left out, the one of its object
  Ref<engine::Transform> wheelTransform;  // left out, a new empty object
  bool forward = false;                   // it steers
  bool drive = false;                     // the motor turns it

  bool OnGround() const;
  // Together with the physical wheel.
  void SetEnabled(bool enabled);
  void SetDrive(bool value) { drive = value; }
  // Eases towards the angle, in degrees.
  void SetAngle(float angle, float deltaTime);
  // Torques in newton metres. Only a driven wheel takes a force.
  void SetBrake(float torque);
  void SetForce(float torque);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void EachFrame() override;
};

// Marks a wheel.
class WheelLogic : public engine::Component {};

}  // namespace Morvik
