/*
 * Turns the controller's axis into driving along the car's own forward, yaw and a lean that
 * follows the ground. Each step runs Move, Gravity and Rotate in that order. Gravity writes x and
 * z of anglesRotation_; Rotate adds y and applies all three in one turn, so Gravity has to come
 * first for the lean to be current.
 */
#include "units/controllers/TopDownCar.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"

namespace Morvik {

void TopDownCar::EachStep() {
  const float step = engine::Client::Current().clock.StepLength();
  Move(step);
  Gravity(step);
  Rotate(step);
}

// In Relative control axis.z is the throttle as it stands, so a negative one reverses. Otherwise
// the axis is a direction to face: within 10 degrees its length counts, and beyond that a tank
// stands still while it turns.
float TopDownCar::Throttle() const {
  if (controlType == ControlType::Relative) return axis.z;
  const float angle = engine::Maths::Angle(transform->Forward(), axis);
  if (angle <= 10) return axis.Length();
  // A car slows with the angle but keeps rolling: 50 degrees off gives 0.6, and from 100 degrees
  // on it stays at 0.2.
  return tank ? 0 : engine::Maths::Clamp(1 - angle / 125, 0.2f, 1.0f);
}

void TopDownCar::CalculateMovement() { movement = transform->Forward() * Throttle() * Speed(); }

void TopDownCar::CalculateVelocity() { velocity = Rigidbody()->Velocity(); }

float TopDownCar::Steering() const {
  constexpr float leastSpeed = 5;
  if (controlType == ControlType::Absolute) {
    const float angle = ExtensionMethods::AngleSigned(transform->Forward(), axis, engine::Vector3::Up());
    // The angle is in degrees and is clamped to 1, so steering is already full from one degree
    // off.
    return axis == engine::Vector3::Zero() ? 0 : engine::Maths::Clamp(angle, -1.0f, 1.0f);
  }
  // A car has to roll at 5 or faster before it can steer; a tank is exempt.
  if (!tank && velocity.Length() < leastSpeed) return 0;
  // The side is swapped in reverse.
  return axis.z < 0 ? -axis.x : axis.x;
}

void TopDownCar::Rotate(float deltaTime) {
  constexpr float wheelAngle = 35;
  const float steering = Steering();
  ISettingsContainer* stats = SettingsContainer();
  // Full steering with a RotationSpeed of 60 and a step of 0.02 turns 1.2 degrees. Without stats
  // there is no yaw, but the lean is still applied.
  anglesRotation_.y =
      stats ? steering * stats->GetSetting(SettingName::RotationSpeed)->current * deltaTime : 0;
  if (anglesRotation_ != engine::Vector3::Zero()) transform->Turn(anglesRotation_);
  for (engine::Transform* wheel : steerWheels) {
    if (!wheel) continue;
    const engine::Vector3 angles = wheel->LocalEulerAngles();
    // Only y is replaced. Steering of 0.1 or less sets the wheel straight; 0.5 sets it to 17.5
    // degrees.
    wheel->SetLocalEulerAngles({angles.x, std::abs(steering) > 0.1f ? wheelAngle * steering : 0, angles.z});
  }
}

void TopDownCar::Gravity(float deltaTime) {
  constexpr engine::Vector3 up = engine::Vector3::Up();
  // The ray starts 5 above the car and is 10 long, so it finds ground down to 5 below the
  // position.
  const auto ground = engine::Physics::CastRay({transform->Position() + up * 5, -up}, 10, gravityMask);
  if (!ground) return;
  // Takes only part of the lean in each step: with a step of 0.02 that is 6 percent, or 0.6
  // degrees of a 10 degree tilt.
  const float share = deltaTime * 3;
  anglesRotation_.x =
      ExtensionMethods::AngleSigned(ground->normal, transform->Up(), -transform->Right()) * share;
  anglesRotation_.z =
      ExtensionMethods::AngleSigned(ground->normal, transform->Up(), -transform->Forward()) * share;
}

void TopDownCar::Describe(engine::Type& type) {
  type.Field("tank", &TopDownCar::tank);
  type.Field("gravityMask", &TopDownCar::gravityMask);
  type.Field("steerWheels", &TopDownCar::steerWheels);
}
ENGINE_TYPE(TopDownCar)

}  // namespace Morvik
