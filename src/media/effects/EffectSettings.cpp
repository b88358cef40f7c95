/*
 * Finds the setting for an occasion and lets it play, be it on a direct call or on an
 * EffectRequest message. Lookups go through a map that is filled from the list of settings on
 * first use. From then on the map counts, and later changes to the list are not seen.
 */
#include "media/effects/EffectSettings.h"

#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/EffectSetting.h"

namespace Morvik {

engine::Transform* EffectSettings::Play(EffectTarget target, const Params& parameters) {
  EffectSetting* setting = Find(target);
  return setting ? setting->Play(parameters) : nullptr;
}

engine::Transform* EffectSettings::Play(EffectTarget target, const engine::Vector3& point,
                                        const engine::Quaternion& rotation) {
  EffectSetting* setting = Find(target);
  return setting ? setting->Play(point, rotation) : nullptr;
}

void EffectSettings::SetEffect(EffectTarget target, int32_t effectId) {
  if (EffectSetting* setting = Find(target)) setting->SetEfect(effectId);
}

void EffectSettings::SetEffect(EffectTarget target, int32_t effectId,
                               std::vector<Ref<engine::Transform>> points) {
  auto* setting = New<EffectSetting>();
  setting->id = effectId;
  setting->points = std::move(points);
  setting->target = target;
  // ByTarget fills the map from the list before the new setting goes in. Put straight into an
  // empty map, it would keep the list from ever being read.
  ByTarget().set(target, setting);
}

void EffectSettings::Reaction(Message message, const Params& parameters) {
  // The same parameters go on to the setting, which looks among them for a Transform.
  if (message == Message::EffectRequest) Play(parameters.Get<EffectTarget>(), parameters);
}

EffectSetting* EffectSettings::Find(EffectTarget target) {
  Ref<EffectSetting>* setting = ByTarget().find(target);
  return setting ? setting->Get() : nullptr;
}

engine::Map<EffectTarget, Ref<EffectSetting>>& EffectSettings::ByTarget() {
  // A map that is still empty is filled again at the next call, so settings added to an empty list
  // are found.
  if (!byTarget_.empty()) return byTarget_;
  for (EffectSetting* setting : settings) {
    // Init gives a setting without points this object's own transform, so it has somewhere to
    // play.
    if (setting) byTarget_.set(setting->target, setting)->Init(transform);
  }
  return byTarget_;
}

void EffectSettings::Describe(engine::Type& type) { type.Field("settings", &EffectSettings::settings); }
ENGINE_TYPE(EffectSettings)

}  // namespace Morvik
