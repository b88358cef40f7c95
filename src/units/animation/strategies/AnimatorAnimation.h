#pragma once

#include <string_view>

#include "units/animation/strategies/AnimatorLogic.h"

namespace engine {
class ClipPlayer;
}  // namespace engine

namespace Morvik {

// For models without an animator: it plays the clips "idle", "walk" and "run" by their names.
class AnimatorAnimation : public AnimatorLogic {
 public:
  bool lookRotation = true;  // see Turning::InPlace

  void Init(AnimatorSystemBase* animatorSystemBase, const Params& parameters) override;
  void Init(IUnitController* pController) override;
  // As seen from its unit; nothing without one.
  void Aim(const engine::Vector3& point) override;
  void Move(const engine::Vector3& direction, float speed) override;

 private:
  Link<engine::ClipPlayer> animation_;
  Link<IUnitController> pController_;
  float oldSpeed_ = 0;
  std::string_view clip_;  // that it has asked for last
};

}  // namespace Morvik
