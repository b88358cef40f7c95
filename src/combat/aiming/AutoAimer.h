#pragma once

#include <cstdint>

#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Ref.h"

namespace engine {
class Transform;
}

namespace Morvik {

class IAimingTarget;

// The aim assist of a first-person camera: it holds the target nearest to the sight and turns the view to it.
class AutoAimer : public engine::Object {
 public:
  int32_t mask = 0;  // layers that hide a target

  // The first yaws, the second pitches.
  void Init(engine::Transform* root, engine::Transform* camera);
  IAimingTarget* Target();
  void SetTarget(IAimingTarget* target);
  // A target is held.
  bool Active();
  // Unless one is held: takes a target that is in sight, within 4 degrees and at least 10 metres away.
  void Check();
  // Lets go of a target that is hidden or 6 degrees off, or else turns towards a point so far above it. The
  // answer is the look that is left to apply: none.
  engine::Vector2 Update(float recoil);

  static void Describe(engine::Type& type);

 private:
  void OnTargetDestroy() { SetTarget(nullptr); }
  float AngleTo(const engine::Vector3& point) const;
  bool IsHidden(const engine::Vector3& point) const;
  static void Rotate(const engine::Vector3& point, engine::Transform* turned, const engine::Vector3& axis);

  Link<engine::Transform> root_;
  Link<engine::Transform> camera_;
  Link<IAimingTarget> target_;
};

}  // namespace Morvik
