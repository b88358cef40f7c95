/*
 * Turns a model towards a point and passes its animator a speed. Aim measures from the unit that
 * either Init stores, and does nothing before that.
 */
#include "units/animation/strategies/AnimatorSimplePack.h"

#include <utility>

#include "engine/scene/Transform.h"
#include "units/animation/Turning.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void AnimatorSimplePack::Init(AnimatorSystemBase* animatorSystemBase, const Params& parameters) {
  AnimatorLogic::Init(animatorSystemBase, parameters);
  // Parameters without a unit leave the earlier one in place.
  if (auto* unit = parameters.Get<IUnitController>()) pController_ = unit;
}

void AnimatorSimplePack::Init(IUnitController* pController) { pController_ = pController; }

void AnimatorSimplePack::Aim(const engine::Vector3& point) {
  if (!root_ || !pController_) return;
  Turning::Along(root_, Turning::Flat(point - pController_->Transform()->Position()), angularSpeed_);
}

void AnimatorSimplePack::Move(const engine::Vector3&, float speed) {
  // The exchange stores the new speed and yields the old, so an unchanged one is not written
  // again.
  if (animator_ && std::exchange(oldSpeed_, speed) != speed) SetFloat("Speed_f", speed);
}

}  // namespace Morvik
