/*
 * Steers a small set of parameters, where a hit is a flag that Flinch holds for 0.2 seconds on the
 * system's routine.
 */
#include "units/animation/strategies/AnimatorSimple.h"

#include "units/animation/AnimatorSystemBase.h"
#include "units/animation/Turning.h"

namespace Morvik {

void AnimatorSimple::Hit() {
  if (animatorSystemBase_) animatorSystemBase_->Start(Flinch());
}

Routine AnimatorSimple::Flinch() {
  SetBool("Hit", true);
  co_await Seconds(0.2f);
  SetBool("Hit", false);
}

void AnimatorSimple::Aim(const engine::Vector3& point) {
  if (root_) Turning::Face(root_, point, angularSpeed_);
}

void AnimatorSimple::Move(const engine::Vector3& direction, float speed) {
  SetFloat("Speed", speed);
  // At 0.1 or below the last angle stays, so stopping doesn't swing it.
  if (root_ && speed > 0.1f) SetFloat("AngleMovement", Turning::AngleTo(root_, Turning::Flat(direction)));
}

}  // namespace Morvik
