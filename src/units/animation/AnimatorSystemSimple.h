#pragma once

#include "units/animation/DirectAnimatorSystem.h"

namespace Morvik {

// Animates a unit that turns as a whole to what it aims at.
class AnimatorSystemSimple : public DirectAnimatorSystem {
 public:
  AnimatorSystemSimple() : DirectAnimatorSystem("Hit", "Dead") {}

  void Move(const engine::Vector3& direction, float speed) override;
  void Aim(const engine::Vector3& point) override;
};

}  // namespace Morvik
