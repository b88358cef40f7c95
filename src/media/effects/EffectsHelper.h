#pragma once

#include <cstdint>
#include <vector>

#include "core/services/BehaviourBase.h"

namespace Morvik {

enum class ObjectControllerType : int32_t;

// The places on a model where effects show, each named after the kind of object that causes them.
class EffectsHelper : public BehaviourBase {
 public:
  std::vector<Ref<engine::Transform>> points;

  engine::Transform* GetEffectPoint(ObjectControllerType type) const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
