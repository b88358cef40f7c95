/*
 * Keeps the camera rig at its target's position and turns rig and camera in step with the way
 * covered to a stop point. The setters record the rotations from which a turn starts; EachFrame
 * makes a blend of the remaining distance for Move and Look. As both interpolate from those fixed
 * starts, the result depends on the distance and not on the frame rate.
 */
#include "projects/minor/krv/run/CameraSystemKRV.h"

#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik::KRV {

using engine::Quaternion;

ICameraEffecter* CameraSystemKRV::Effecter() { throw engine::NotImplemented("CameraSystemKRV::Effecter"); }

engine::Vector3 CameraSystemKRV::PointFromCamera() {
  throw engine::NotImplemented("CameraSystemKRV::PointFromCamera");
}

Quaternion CameraSystemKRV::RestRotation() const {
  return transform->Parent() ? transform->Parent()->Rotation() : Quaternion::Identity();
}

void CameraSystemKRV::SetTarget(engine::Transform* target) {
  target_ = target;
  transform->SetRotation(target->Rotation());
  lastRotationSystem_ = target->Rotation();
  camera->transform->SetLocalRotation(Quaternion::Identity());
  lastRotationCamera_ = RestRotation();
}

void CameraSystemKRV::SetLookTarget(engine::Transform* target) {
  lookTarget_ = target;
  lastRotationCamera_ = camera->transform->Rotation();
}

void CameraSystemKRV::SetStopPoint(engine::Transform* point) {
  stopPoint_ = point;
  // The present distance counts as the full way, so the blend starts low and grows as the rig
  // approaches.
  distanceToStopPoint_->max = transform->Position().DistanceTo(point->Position());
  lastRotationSystem_ = transform->Rotation();
}

void CameraSystemKRV::EachFrame() {
  if (stopPoint_) distanceToStopPoint_->current = transform->Position().DistanceTo(stopPoint_->Position());
  const float blend = 1 - distanceToStopPoint_->Percent();
  // The rig goes first: turning it afterwards would carry the camera below it away from the
  // rotation that Look sets.
  if (target_) Move(blend);
  Look(blend);
}

void CameraSystemKRV::Move(float blend) {
  transform->SetPosition(target_->Position());
  // The rig faces the look target's parent, while Look aims the camera at the look target itself,
  // so a look target needs a parent.
  const Quaternion goal =
      lookTarget_ ? Quaternion::LookRotation(lookTarget_->Parent()->Position() - transform->Position())
                  : target_->Rotation();
  transform->SetRotation(engine::Maths::Slerp(lastRotationSystem_, goal, blend));
}

void CameraSystemKRV::Look(float blend) {
  engine::Transform* eye = camera->transform;
  const Quaternion goal =
      lookTarget_ ? Quaternion::LookRotation(lookTarget_->Position() - eye->Position()) : RestRotation();
  eye->SetRotation(engine::Maths::Slerp(lastRotationCamera_, goal, blend));
}

void CameraSystemKRV::Describe(engine::Type& type) { type.Field("camera", &CameraSystemKRV::camera); }
ENGINE_TYPE(CameraSystemKRV)

}  // namespace Morvik::KRV
