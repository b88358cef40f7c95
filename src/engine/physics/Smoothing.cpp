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
  if (part >= 1) return Write(end_);  // to the last digit
  Write(
      {Maths::Lerp(start_.position, end_.position, part), Maths::Lerp(start_.rotation, end_.rotation, part)});
}

}  // namespace engine
