#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "core/services/BehaviourBase.h"
#include "engine/objects/Map.h"
#include "media/effects/IEffectSettings.h"

namespace Morvik {

class EffectSetting;

// The effects of one object, by the occasion. It hears EffectRequest [EffectTarget, and perhaps a Transform].
class EffectSettings : public BehaviourBase, public Subscriber, public virtual IEffectSettings {
 public:
  std::vector<Ref<EffectSetting>> settings;  // of two for one occasion the later counts

  // At the Transform among the parameters, else at all points of the setting.
  engine::Transform* Play(EffectTarget target, const Params& parameters = {});
  engine::Transform* Play(EffectTarget target, const engine::Vector3& point,
                          const engine::Quaternion& rotation) override;
  void SetEffect(EffectTarget target, int32_t effectId) override;
  // A new setting, whether or not the occasion has one.
  void SetEffect(EffectTarget target, int32_t effectId, std::vector<Ref<engine::Transform>> points);

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 private:
  EffectSetting* Find(EffectTarget target);
  engine::Map<EffectTarget, Ref<EffectSetting>>& ByTarget();

  engine::Map<EffectTarget, Ref<EffectSetting>> byTarget_;
};

}  // namespace Morvik
