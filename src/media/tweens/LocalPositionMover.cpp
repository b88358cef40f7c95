/*
 * Moves its transform each frame by a share of the distance left to the current target, then swaps
 * the target once it is near.
 */
#include "media/tweens/LocalPositionMover.h"

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"

namespace Morvik {

void LocalPositionMover::EachFrame() {
  constexpr float turningDistance = 0.2f;
  float part = engine::Client::Current().clock.Delta() * speed;
  engine::Vector3 position = engine::Maths::Lerp(transform->LocalPosition(), targetPos, part);
  transform->SetLocalPosition(position);
  // Each step covers only part of what is left, so the turn is made on nearness, not on arrival.
  if ((position - targetPos).Length() >= turningDistance) return;
  // Reads `max` before it is flipped: the old value tells which end was just reached.
  targetPos = max ? minPos : maxPos;
  max = !max;
}

void LocalPositionMover::Describe(engine::Type& type) {
  type.Field("minPos", &LocalPositionMover::minPos);
  type.Field("maxPos", &LocalPositionMover::maxPos);
  type.Field("speed", &LocalPositionMover::speed);
  type.Field("max", &LocalPositionMover::max);
}
ENGINE_TYPE(LocalPositionMover)

}  // namespace Morvik
