/*
 * Translates requests into the parameters of the soldiers' animator. Turning goes through the root
 * instead, so Aim works without an animator.
 */
#include "units/animation/strategies/AnimatorToonSoldiers.h"

#include "engine/objects/Text.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"
#include "units/animation/Turning.h"

namespace Morvik {

void AnimatorToonSoldiers::Climb(bool enable, float direction) {
  SetBool("Climb", enable);
  SetFloat("ClimbDirection", direction);
}

void AnimatorToonSoldiers::Death(bool) {
  if (!animator_) return;
  const int32_t kind = engine::Client::Current().random.Int(0, 5);
  engine::Log::Info(engine::Text::Format("Death: {0}", kind));
  SetFloat("Death", static_cast<float>(kind));
}

void AnimatorToonSoldiers::Aim(const engine::Vector3& point) {
  if (root_) Turning::Face(root_, point, angularSpeed_);
}

void AnimatorToonSoldiers::Move(const engine::Vector3& direction, float speed) {
  // Only the direction counts here, the pace goes into Speed. For (3, 0, -4) the heading is (0.6,
  // 0, -0.8), which gives Vertical -0.8 and Horizontal -0.6.
  const engine::Vector3 heading = direction.Normalized();
  SetFloat("Speed", speed);
  SetFloat("Vertical", heading.z);
  // Backwards, the sides change places.
  SetFloat("Horizontal", heading.z < -0.1f ? -heading.x : heading.x);
}

}  // namespace Morvik
