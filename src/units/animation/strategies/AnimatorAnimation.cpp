#include "units/animation/strategies/AnimatorAnimation.h"

#include <utility>

#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Transform.h"
#include "units/animation/Turning.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void AnimatorAnimation::Init(AnimatorSystemBase* animatorSystemBase, const Params& parameters) {
  AnimatorLogic::Init(animatorSystemBase, parameters);
  animation_ = parameters.Get<engine::ClipPlayer>();
  if (auto* unit = parameters.Get<IUnitController>()) pController_ = unit;
}

void AnimatorAnimation::Init(IUnitController* pController) { pController_ = pController; }

void AnimatorAnimation::Aim(const engine::Vector3& point) {
  if (!root_ || !pController_) return;
  const engine::Vector3 direction = Turning::Flat(point - pController_->Transform()->Position());
  Turning::InPlace(root_, direction, angularSpeed_, lookRotation);
}

void AnimatorAnimation::Move(const engine::Vector3&, float speed) {
  if (!animation_ || std::exchange(oldSpeed_, speed) == speed) return;
  animation_->Play(speed > 0.5f ? "run" : speed > 0 ? "walk" : "idle");
}

}  // namespace Morvik
