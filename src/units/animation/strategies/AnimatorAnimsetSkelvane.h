#pragma once

#include "units/animation/strategies/AnimatorLogic.h"

namespace Morvik {

// For the set of the hunter and the survivors.
class AnimatorAnimsetSkelvane : public AnimatorLogic {
 public:
  void SpeedMultiplier(float multiplier) override { SetFloat("SpeedMultiplier", multiplier); }
  void UseMultiplier(float multiplier) override { SetFloat("UseMultiplier", multiplier); }
  void Attack(int32_t state) override { SetInt("Attack", state); }
};

}  // namespace Morvik
