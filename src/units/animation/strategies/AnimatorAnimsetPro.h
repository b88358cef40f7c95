#pragma once

#include "units/animation/strategies/AnimatorLogic.h"

namespace Morvik {

// For the set of a rifleman who starts, stops and strafes in all directions.
class AnimatorAnimsetPro : public AnimatorLogic {
 public:
  void SetWeapon(int32_t) override { SetInt("WeaponClass", 1); }
  void Respawn() override { SetBool("IsDead", false); }
  void Death(bool) override { SetBool("IsDead", true); }
  void Hit() override { SetBool("IsHit1", false); }
  // The root pitches too.
  void Aim(const engine::Vector3& point) override;
  void Move(const engine::Vector3& direction, float speed) override;
};

}  // namespace Morvik
