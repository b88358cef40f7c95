/*
 * Translates aim and movement into angles and local directions relative to the root, then lets the
 * base class handle sprint and input magnitude.
 */
#include "units/animation/strategies/AnimatorAnimsetPro.h"

#include "engine/scene/Transform.h"
#include "units/animation/Turning.h"

namespace Morvik {

void AnimatorAnimsetPro::Aim(const engine::Vector3& point) {
  if (!root_) return;
  const engine::Vector3 toPoint = point - root_->Position();
  // The angle is taken before the root turns, as the turn changes it.
  SetFloat("HorAimAngle", Turning::AngleTo(root_, toPoint));
  Turning::Along(root_, toPoint, quickTurn);
}

void AnimatorAnimsetPro::Move(const engine::Vector3& direction, float speed) {
  if (!root_) return;
  const engine::Vector3 flat = Turning::Flat(direction);
  const float angle = -Turning::AngleTo(root_, flat);
  SetFloat("InputAngle", angle);
  const engine::Vector3 local = root_->DirectionToLocal(flat);
  SetFloat("Horizontal", local.x);
  SetFloat("Vertical", local.z);
  SetFloat(speed > 0.05f ? Key("WalkStartAngle") : Key("WalkStopAngle"), angle);
  // At 0.1 or below, "Running" keeps its last value, so a runner who stops still counts as
  // running.
  if (speed > 0.1f) SetBool("Running", speed > 0.5f);
  // He always stops with the right foot up.
  SetBool("IsStopRU", speed < 0.05f);
  SetBool("IsStopLU", false);
  AnimatorLogic::Move(direction, speed);
}

}  // namespace Morvik
