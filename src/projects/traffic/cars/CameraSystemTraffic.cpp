/*
 * Moves and turns a camera rig after a car in each frame, while a separate routine slides the
 * camera along the rig's own z axis. The two don't touch each other's state: following sets the
 * rig's transform, zooming sets z_ and the camera's local position. SetTarget and
 * SetTargetImmediately also look up the target's body, without which the rig turns but doesn't
 * move. An inactive target, or none, leaves the rig where it is.
 */
#include "projects/traffic/cars/CameraSystemTraffic.h"

#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

using engine::Maths;
using engine::Quaternion;
using engine::Vector3;

bool CameraSystemTraffic::HasTarget() const { return target_ && target_->object->IsActive(); }

Vector3 CameraSystemTraffic::TargetPosition() const {
  return targetRigidbody_ ? targetRigidbody_->DrawnPosition() : target_->Position();
}

Quaternion CameraSystemTraffic::TargetRotation() const {
  return targetRigidbody_ ? targetRigidbody_->DrawnRotation() : target_->Rotation();
}

void CameraSystemTraffic::SetTarget(engine::Transform* target) {
  target_ = target;
  if (!target) return;
  targetRigidbody_ = target->object->Get<engine::Body>();
  SetTargetPosition();
}

void CameraSystemTraffic::SetTargetPosition() {
  if (HasTarget()) transform->SetPosition(target_->Position() + target_->Forward() * offset);
}

// Null keeps the present target and snaps the rig to it again.
void CameraSystemTraffic::SetTargetImmediately(engine::Transform* target) {
  if (target) target_ = target;
  if (!HasTarget()) return;
  targetRigidbody_ = target_->object->Get<engine::Body>();
  transform->SetPosition(target_->Position());
  transform->SetRotation(target_->Rotation());
}

void CameraSystemTraffic::SetTargetRotation() {
  if (target_) transform->SetRotation(target_->Rotation());
}

void CameraSystemTraffic::SetTargetRotation(engine::Transform* look) {
  transform->SetRotation(Quaternion::LookRotation(look->Position()));
}

void CameraSystemTraffic::PlaceCamera() { camera->transform->SetLocalPosition({0, 0, z_}); }

void CameraSystemTraffic::StartZoom() {
  z_ = zoomZ;
  PlaceCamera();
}

void CameraSystemTraffic::SetZoom(bool reverse) {
  // Two zooms at once would both write z_. The new one starts from the present z_, so turning back
  // halfway doesn't make the picture jump.
  zoom_.Stop();
  Start(Zoom(zoomTime, reverse), &zoom_);
}

Routine CameraSystemTraffic::Zoom(float time, bool reverse) {
  const float start = z_;
  const float change = (reverse ? zoomZ : targetZ) - start;
  for (float left = time; left > 0;) {
    left -= engine::Client::Current().clock.Delta();
    // From -10 to 0 in 3 seconds the camera is at -10 + 10 * 0.5 = -5 after 1.5 seconds.
    z_ = start + change * (1 - left / time);
    PlaceCamera();
    co_await engine::FrameEnd();
  }
}

void CameraSystemTraffic::WhenStarted() { camera->depthTexture = true; }

void CameraSystemTraffic::EachFrame() {
  if (!HasTarget()) return;
  const float delta = engine::Client::Current().clock.Delta();
  const Vector3 forward = TargetRotation() * Vector3::Forward();
  if (canMove_ && targetRigidbody_) {
    // At 20 metres a second the lag is 20 * 0.15 = 3 metres, which uses up the offset of 3 and
    // puts the goal on the car. Height is left out, so that a jump or a fall doesn't shift the
    // goal by its speed.
    const Vector3 lag = targetRigidbody_->Velocity().Scaled({1, 0, 1}) * velocityOffset;
    const Vector3 goal = TargetPosition() + forward * offset - lag;
    // The rig covers at most speed * delta in a frame, so it glides to a distant goal.
    transform->SetPosition(Maths::MoveToward(transform->Position(), goal, speed * delta));
  }
  if (canRotate_) {
    // Built from the forward direction alone, so the car's roll doesn't tilt the picture. In a
    // frame of 0.02 seconds the rig turns by 0.02 * 10 = 0.2 of what remains.
    const Quaternion look = Quaternion::LookRotation(forward);
    transform->SetRotation(Maths::Lerp(transform->Rotation(), look, delta * rotationSpeed));
  }
}

void CameraSystemTraffic::Describe(engine::Type& type) {
  type.Field("speed", &CameraSystemTraffic::speed);
  type.Field("offset", &CameraSystemTraffic::offset);
  type.Field("zoomZ", &CameraSystemTraffic::zoomZ);
  type.Field("zoomTime", &CameraSystemTraffic::zoomTime);
  type.Field("rotationSpeed", &CameraSystemTraffic::rotationSpeed);
  type.Field("targetZ", &CameraSystemTraffic::targetZ);
  type.Field("velocityOffset", &CameraSystemTraffic::velocityOffset);
  type.Field("camera", &CameraSystemTraffic::camera);
}
ENGINE_TYPE(CameraSystemTraffic)

}  // namespace Morvik
