#pragma once

#include "units/animation/strategies/AnimatorLogic.h"

namespace Morvik {

// For the set of plain passers-by, which knows nothing but a speed.
class AnimatorSimplePack : public AnimatorLogic {
 public:
  void Init(AnimatorSystemBase* animatorSystemBase, const Params& parameters) override;
  void Init(IUnitController* pController) override;
  // As seen from its unit; nothing without one.
  void Aim(const engine::Vector3& point) override;
  void Move(const engine::Vector3& direction, float speed) override;

 private:
  Link<IUnitController> pController_;
  float oldSpeed_ = 0;
};

}  // namespace Morvik
