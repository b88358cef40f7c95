/*
 * Feeds movement and aim to the animator as plain numbers: speed and angles. Without an animator
 * both calls do nothing. Aim may turn the root first, so the angles it writes are those left after
 * the turn.
 */
#include "units/animation/AnimatorSystem.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "units/animation/Turning.h"

namespace Morvik {

void AnimatorSystem::Move(const engine::Vector3& direction, float speed) {
  if (!animator_) return;
  animator_->SetFloat("Speed", speed);
  animator_->SetFloat("Angle", Turning::AngleTo(root, root->DirectionToLocal(Turning::Flat(direction))));
}

void AnimatorSystem::Aim(const engine::Vector3& point) {
  if (!animator_) return;
  if (animator_->GetFloat("InputMagnitude") > 0.05f) Turning::Face(root, point, angularSpd);
  const engine::Vector3 toPoint = point - root->Position();
  const float horizontal = Turning::AngleTo(root, toPoint);
  animator_->SetFloat("HorAimAngle", horizontal);
  // From 85 degrees on, to either side, VerAimAngle keeps its last value while HorAimAngle is
  // still updated.
  if (std::abs(horizontal) >= 85) return;
  animator_->SetFloat("VerAimAngle",
                      ExtensionMethods::AngleSigned(root->Forward(), toPoint, engine::Vector3::Left()));
}

ENGINE_TYPE(AnimatorSystem)

}  // namespace Morvik
