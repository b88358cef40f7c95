/*
 * Starts a numbered effect through the effects service and remembers its transform, so that Stop
 * can hand its particle system back. It asks by position and rotation, the way that looks into the
 * pool first.
 */
#include "media/effects/EffectPlayer.h"

#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/IEffects.h"

namespace Morvik {

void EffectPlayer::Play() {
  if (effectId < 0 || !Effects()) return;
  effect = Effects()->Play(effectId, transform->Position(), transform->Rotation());
  if (!effect || !setParent) return;
  effect->SetParent(transform);
  // Zeroed after the change of parent, so the effect sits exactly on this transform and follows
  // it.
  effect->SetLocalPosition({});
  effect->SetLocalRotation(engine::Quaternion::Identity());
}

void EffectPlayer::Stop() {
  // The pool is chosen by effectId, so it must still be the number that Play used.
  if (effect && Effects()) Effects()->PutIntoPool(effectId, effect->object->Get<engine::ParticleSystem>());
}

void EffectPlayer::Describe(engine::Type& type) {
  type.Field("effectId", &EffectPlayer::effectId);
  type.Field("playOnStart", &EffectPlayer::playOnStart);
  type.Field("setParent", &EffectPlayer::setParent);
  type.Method("Play", &EffectPlayer::Play);
  type.Method("Stop", &EffectPlayer::Stop);
}
ENGINE_TYPE(EffectPlayer)

}  // namespace Morvik
