/*
 * Keeps an effect in step with a timed boost: it plays while the boost has time left and stops
 * otherwise. WhenStarted finds the boost's data, subscribes to its changes and makes the effect if
 * needed; after that, UpdateInfo decides anew on each change.
 */
#include "economy/bonuses/TimeBonusChecker.h"

#include "core/services/ExtensionsBase.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "media/effects/IEffects.h"

namespace Morvik {

void TimeBonusChecker::WhenStarted() {
  bonus_ = ExtensionsBase::GetData<DataTimeBonus>(ReferenceType::TimeBonuses, timeBonusId);
  if (!bonus_) return;
  bonus_->OnChangedItem.Add(this, &TimeBonusChecker::UpdateInfo);
  // An effect that was assigned beforehand is kept. A negative effectId means that none is made.
  if (!effect && effectTransform && effectId >= 0) MakeEffect();
  UpdateInfo();
}

void TimeBonusChecker::WhenDestroyed() {
  // The bonus data would otherwise keep a handler that points to a destroyed component.
  if (bonus_) bonus_->OnChangedItem.RemoveAll(this);
}

void TimeBonusChecker::MakeEffect() {
  IEffects* effects = Effects();
  engine::Transform* made =
      effects ? effects->Play(effectId, effectTransform->Position(), engine::Quaternion::Identity())
              : nullptr;
  if (!made) return;
  made->SetParent(effectTransform);
  effect = made->object->Get<engine::ParticleSystem>();
}

void TimeBonusChecker::UpdateInfo() {
  // The previous wait is dropped first, so a boost that is prolonged several times still has one
  // waiting routine.
  timer_.Stop();
  if (bonus_ && bonus_->Left()->current > 0) {
    if (effect) effect->Play();
    Start(WaitForEnd(), &timer_);
  } else if (effect) {
    effect->Stop();
  }
}

// Looks once a second, so the end may be noticed about a second late.
Routine TimeBonusChecker::WaitForEnd() {
  while (bonus_ && bonus_->Left()->current > 0) co_await Seconds(1);
  if (bonus_) bonus_->Send();
}

void TimeBonusChecker::Describe(engine::Type& type) {
  type.Field("timeBonusId", &TimeBonusChecker::timeBonusId);
  type.Field("effect", &TimeBonusChecker::effect);
  type.Field("effectTransform", &TimeBonusChecker::effectTransform);
  type.Field("effectId", &TimeBonusChecker::effectId);
}

ENGINE_TYPE(TimeBonusChecker)

}  // namespace Morvik
