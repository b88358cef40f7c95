#pragma once

#include "units/animation/DirectAnimatorSystem.h"

namespace Morvik {

// Animates a unit that aims with its upper body, and turns only while it walks.
class AnimatorSystem : public DirectAnimatorSystem {
 public:
  AnimatorSystem() : DirectAnimatorSystem("IsHit1", "IsDead") {}

  void Move(const engine::Vector3& direction, float speed) override;
  void Aim(const engine::Vector3& point) override;
};

}  // namespace Morvik
