#pragma once

#include <string>
#include <vector>

#include "engine/objects/Params.h"
#include "media/effects/EffectTarget.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

// The effect of one occasion, and where it shows.
class EffectSetting : public engine::Object {
 public:
  std::string name;
  int32_t id = -1;
  std::vector<Ref<engine::Transform>> points;
  bool setParent = false;  // the effect moves with its point
  EffectTarget target = EffectTarget::Shot;

  // The transform becomes its point, if it has none.
  void Init(engine::Transform* transform);
  // At the Transform among the parameters, else at all its points. Returns the last effect.
  engine::Transform* Play(const Params& parameters);
  engine::Transform* Play(const engine::Vector3& point, const engine::Quaternion& rotation);
  void SetEfect(int32_t effectId) { id = effectId; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
