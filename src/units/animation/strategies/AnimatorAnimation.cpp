/*
 * Chooses a clip by speed and turns the root toward a point as seen from the unit. Either Init can
 * bring the unit, and the one with parameters keeps the earlier unit if they hold none.
 */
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
  oldSpeed_ = 0;
  if (auto* unit = parameters.Get<IUnitController>()) pController_ = unit;
}

void AnimatorAnimation::Init(IUnitController* pController) { pController_ = pController; }

void AnimatorAnimation::Aim(const engine::Vector3& point) {
  if (!root_ || !pController_) return;
  const engine::Vector3 direction = Turning::Flat(point - pController_->Transform()->Position());
  Turning::InPlace(root_, direction, angularSpeed_, lookRotation);
}

void AnimatorAnimation::Move(const engine::Vector3&, float speed) {
  if (std::exchange(oldSpeed_, speed) == speed || !animation_) return;
  // A speed of 0.5 still walks, and 0.6 runs. Going from 0.6 to 0.7 asks for "run" again only if
  // nothing is playing. The names are literals, so clip_ can keep a view of them.
  const std::string_view clip = speed > 0.5f ? "run" : speed > 0 ? "walk" : "idle";
  // The speed of a crowd changes in nearly every frame, its clips hardly ever.
  if (std::exchange(clip_, clip) != clip || !animation_->IsPlaying()) animation_->Play(std::string(clip));
}

}  // namespace Morvik
