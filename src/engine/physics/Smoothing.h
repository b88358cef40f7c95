#pragma once

#include <optional>

#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"

namespace engine {

class Transform;

// Shows an object between where the last two physics steps have left it. It works relative to the parent,
// which may move meanwhile; and what code writes meanwhile holds.
class Smoothing {
 public:
  struct Pose {
    Vector3 position;
    Quaternion rotation;
  };

  explicit Smoothing(Transform* transform) : transform_(transform) {}

  // Before and after a step moves it.
  void NoteStart();
  void NoteEnd();
  // Before code turns it as a part of the next step.
  void NoteTurn();
  void ForgetTurn() { turnStart_.reset(); }
  // From 0, the start of the last step, to 1, where it really is.
  void Show(float part);
  // Where that will be, relative to the parent and in the world.
  Pose At(float part) const;
  Vector3 PositionAt(float part) const;
  Quaternion RotationAt(float part) const;
  // Forgets the last step.
  void End() { isActive_ = false; }
  bool IsActive() const { return isActive_; }

 private:
  Pose Current() const;
  void Write(const Pose& pose);

  Transform* transform_;
  Pose start_, end_, shown_;
  std::optional<Quaternion> turnStart_;
  bool isActive_ = false;
};

}  // namespace engine
