/*
 * Plays a strike on a material: SetPoint moves the point and calls Begin, which restarts the clock
 * and writes the point's local position. Each frame then samples the curve at the seconds passed
 * since.
 */
#include "media/tweens/BounceAnimator.h"

#include "engine/graphics/Material.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"

namespace Morvik {

void BounceAnimator::SetPoint(const engine::Vector3& position) {
  if (point) point->SetPosition(position);
  Begin();
}

void BounceAnimator::Begin() {
  startTime = engine::Client::Current().clock.Now();
  // The clock has been restarted by now, so a missing point still replays the amount.
  if (!material || !point) return;
  engine::Vector3 place = point->LocalPosition();
  material->SetVector("_Point", {place.x, place.y, place.z, 0});
}

void BounceAnimator::EachFrame() {
  if (material) material->SetFloat("_Amount", curve.At(engine::Client::Current().clock.Now() - startTime));
}

void BounceAnimator::Describe(engine::Type& type) {
  type.Field("curve", &BounceAnimator::curve);
  type.Field("material", &BounceAnimator::material);
  type.Field("point", &BounceAnimator::point);
  type.Method("SetPoint", &BounceAnimator::SetPoint);
}
ENGINE_TYPE(BounceAnimator)

}  // namespace Morvik
