/*
 * Turns one setting into calls to the effects service, and gives null when there is none. A
 * Transform among the parameters takes the place of the setting's own points. Both ways through a
 * transform make new copies, while the overload with a point and a rotation may reuse a pooled one
 * and takes no account of setParent.
 */
#include "media/effects/EffectSetting.h"

#include "core/services/BehaviourBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"
#include "media/effects/IEffects.h"

namespace Morvik {

void EffectSetting::Init(engine::Transform* transform) {
  if (points.empty()) points.push_back(transform);
}

engine::Transform* EffectSetting::Play(const Params& parameters) {
  IEffects* effects = BehaviourBase::Effects();
  if (!effects) return nullptr;
  if (auto* place = parameters.Get<engine::Transform>()) return effects->Play(id, place, setParent);
  engine::Transform* last = nullptr;
  for (engine::Transform* point : points) last = effects->Play(id, point, setParent);
  // Null if there are no points, or if the last one gave no effect.
  return last;
}

engine::Transform* EffectSetting::Play(const engine::Vector3& point, const engine::Quaternion& rotation) {
  IEffects* effects = BehaviourBase::Effects();
  return effects ? effects->Play(id, point, rotation) : nullptr;
}

void EffectSetting::Describe(engine::Type& type) {
  type.Field("name", &EffectSetting::name);
  type.Field("id", &EffectSetting::id);
  type.Field("points", &EffectSetting::points);
  type.Field("setParent", &EffectSetting::setParent);
  type.Field("target", &EffectSetting::target);
}
ENGINE_TYPE(EffectSetting)

}  // namespace Morvik
