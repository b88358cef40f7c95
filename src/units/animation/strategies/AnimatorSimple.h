#pragma once

#include "units/animation/strategies/AnimatorLogic.h"

namespace Morvik {

// For a set that only walks, is hit and dies. No AnimatorLogicType stands for it.
class AnimatorSimple : public AnimatorLogic {
 public:
  void Respawn() override { SetBool("Dead", false); }
  void Death(bool) override { SetBool("Dead", true); }
  void Hit() override;
  void Aim(const engine::Vector3& point) override;
  void Move(const engine::Vector3& direction, float speed) override;

 private:
  Routine Flinch();
};

}  // namespace Morvik
