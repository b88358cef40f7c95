/*
 * Feeds the animator's "Speed" and "Angle" from movement, and turns the root through Turning when
 * aiming.
 */
#include "units/animation/AnimatorSystemSimple.h"

#include "engine/objects/Type.h"
#include "units/animation/Turning.h"

namespace Morvik {

void AnimatorSystemSimple::Move(const engine::Vector3& direction, float speed) {
  if (!animator_) return;
  animator_->SetFloat("Speed", speed);
  // At 0.1 or slower "Angle" keeps its last value.
  if (speed > 0.1f) animator_->SetFloat("Angle", Turning::AngleTo(root, Turning::Flat(direction)));
}

void AnimatorSystemSimple::Aim(const engine::Vector3& point) { Turning::Face(root, point, angularSpd); }

ENGINE_TYPE(AnimatorSystemSimple)

}  // namespace Morvik
