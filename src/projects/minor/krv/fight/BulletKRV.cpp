/*
 * Flies a shot in a straight line to a fixed point, plays the effect of its impact there and
 * destroys its own object. SetTarget has to come first, since EachFrame steers by the point it
 * stores.
 */
#include "projects/minor/krv/fight/BulletKRV.h"

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/IEffects.h"

namespace Morvik::KRV {

void BulletKRV::SetTarget(const engine::Vector3& point, const engine::Vector3& /*normal*/, int32_t effect) {
  target_ = point;
  impact_ = effect;
}

void BulletKRV::EachFrame() {
  const float distance = speed * engine::Client::Current().clock.Delta();
  // At 100 metres a second and 60 frames a second, a step is about 1.67 metres.
  transform->SetPosition(engine::Maths::MoveToward(transform->Position(), target_, distance));
  if (transform->Position().DistanceTo(target_) >= 0.1f) return;
  if (Effects()) Effects()->Play(impact_, target_, engine::Quaternion::Identity());
  engine::Scenes::Destroy(object);
}

void BulletKRV::Describe(engine::Type& type) { type.Field("speed", &BulletKRV::speed); }
ENGINE_TYPE(BulletKRV)

}  // namespace Morvik::KRV
