#include "engine/physics/Smoothing.h"

#include "engine/maths/Maths.h"
#include "engine/scene/Transform.h"

namespace engine {

Smoothing::Pose Smoothing::Current() const {
  return {transform_->LocalPosition(), transform_->LocalRotation()};
}

Smoothing::Pose Smoothing::Real() const {
  Pose pose = Current();
  if (pose.position == shown_.position) pose.position = end_.position;
  if (pose.rotation == shown_.rotation) pose.rotation = end_.rotation;
  return pose;
}

void Smoothing::Write(const Pose& pose) {
  transform_->SetLocalPosition(pose.position);
  transform_->SetLocalRotation(pose.rotation);
  shown_ = Current();
}

void Smoothing::NoteStart() { start_ = Current(); }

void Smoothing::NoteEnd() {
  shown_ = end_ = Current();
  isActive_ = true;
}

void Smoothing::Show(float part) {
  if (!isActive_) return;
  const Pose current = Current();
  if (current.position != shown_.position) start_.position = end_.position = current.position;
  if (current.rotation != shown_.rotation) start_.rotation = end_.rotation = current.rotation;
  Write(
      {Maths::Lerp(start_.position, end_.position, part), Maths::Lerp(start_.rotation, end_.rotation, part)});
}

void Smoothing::End() {
  if (std::exchange(isActive_, false)) Write(Real());
}

Vector3 Smoothing::RealPosition() const {
  if (!isActive_) return transform_->Position();
  const Transform* parent = transform_->Parent();
  return parent ? parent->PointToWorld(Real().position) : Real().position;
}

Quaternion Smoothing::RealRotation() const {
  if (!isActive_) return transform_->Rotation();
  const Transform* parent = transform_->Parent();
  return parent ? parent->Rotation() * Real().rotation : Real().rotation;
}

}  // namespace engine
