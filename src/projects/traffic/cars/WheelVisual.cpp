/*
 * Passes steering, brake and motor torque on to a physical wheel and keeps a visible transform in
 * its place. WhenCreated fills in whichever of the two isn't set, and EachFrame then moves the
 * visible one to the hub. Without a physical wheel the commands have no effect and OnGround is
 * false.
 */
#include "projects/traffic/cars/WheelVisual.h"

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Wheel.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void WheelVisual::WhenCreated() {
  if (!wheelCollider) wheelCollider = object->Get<engine::Wheel>();
  // Placed beside the wheel's object, under the same parent.
  if (!wheelTransform)
    wheelTransform = engine::SceneObject::Create(object->name + ".visual", transform->Parent())->transform;
}

bool WheelVisual::OnGround() const { return wheelCollider && wheelCollider->IsOnGround(); }

void WheelVisual::SetEnabled(bool enabled) {
  Component::SetEnabled(enabled);
  if (wheelCollider) wheelCollider->SetEnabled(enabled);
}

void WheelVisual::SetAngle(float angle, float deltaTime) {
  constexpr float most = 60, easing = 5;
  if (!wheelCollider) return;
  // A step of 0.02 seconds closes a tenth of the gap: from 0 towards 90, which is clamped to 60,
  // the angle becomes 6 and then 11.4.
  wheelCollider->steerAngle = engine::Maths::Lerp(
      wheelCollider->steerAngle, engine::Maths::Clamp(angle, -most, most), deltaTime * easing);
}

void WheelVisual::SetBrake(float torque) {
  if (wheelCollider) wheelCollider->brakeTorque = torque;
}

void WheelVisual::SetForce(float torque) {
  if (wheelCollider && drive) wheelCollider->motorTorque = torque;
}

void WheelVisual::EachFrame() {
  if (wheelCollider && wheelTransform) wheelCollider->PlaceAtHub(wheelTransform);
}

void WheelVisual::Describe(engine::Type& type) {
  type.Field("wheelCollider", &WheelVisual::wheelCollider);
  type.Field("wheelTransform", &WheelVisual::wheelTransform);
  type.Field("forward", &WheelVisual::forward);
  type.Field("drive", &WheelVisual::drive);
}
ENGINE_TYPE(WheelVisual)
ENGINE_TYPE(WheelLogic)

}  // namespace Morvik
