/*
 * Blends a transform's local pose from the start to the end of the last step. NoteStart and
 * NoteEnd bracket the move; Show then writes a pose and remembers it in shown_, and a later
 * difference from shown_ means that code has written meanwhile.
 */
#include "engine/physics/Smoothing.h"

#include "engine/maths/Maths.h"
#include "engine/scene/Transform.h"

namespace engine {

Smoothing::Pose Smoothing::Current() const {
  return {transform_->LocalPosition(), transform_->LocalRotation()};
}

void Smoothing::Write(const Pose& pose) {
  transform_->SetLocalPosition(pose.position);
  transform_->SetLocalRotation(pose.rotation);
  // Read back, so that any rounding by the transform isn't taken for a write by code.
  shown_ = Current();
}

void Smoothing::NoteStart() {
  start_ = Current();
  // Code has turned the object ahead of the step, so the blend starts from the rotation before
  // that.
  if (turnStart_) start_.rotation = *turnStart_;
  turnStart_.reset();
}

void Smoothing::NoteTurn() {
  if (!turnStart_) turnStart_ = transform_->LocalRotation();
}

void Smoothing::NoteEnd() {
  shown_ = end_ = Current();
  isActive_ = true;
}

Smoothing::Pose Smoothing::At(float part) const {
  Pose pose = Current();
  if (!isActive_) return pose;
  if (pose.position == shown_.position) pose.position = Maths::Lerp(start_.position, end_.position, part);
  if (pose.rotation == shown_.rotation) pose.rotation = Maths::Lerp(start_.rotation, end_.rotation, part);
  return pose;
}

Vector3 Smoothing::PositionAt(float part) const {
  const Vector3 position = At(part).position;
  return transform_->Parent() ? transform_->Parent()->PointToWorld(position) : position;
}

Quaternion Smoothing::RotationAt(float part) const {
  const Quaternion rotation = At(part).rotation;
  return transform_->Parent() ? transform_->Parent()->Rotation() * rotation : rotation;
}

void Smoothing::Show(float part) {
  if (!isActive_) return;
  const Pose current = Current();
  // Position and rotation are judged apart: a newly written position ends its own blend while the
  // turn goes on.
  if (current.position != shown_.position) start_.position = end_.position = current.position;
  if (current.rotation != shown_.rotation) start_.rotation = end_.rotation = current.rotation;
  Write(part < 1 ? At(part) : end_);  // at the end to the last digit
}

}  // namespace engine
