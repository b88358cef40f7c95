#pragma once

#include "core/services/BehaviourBase.h"
#include "data/references/ReferenceGetter.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace Morvik::Samples {

// Shows a badge while today's present hasn't been collected.
class PresentBadge : public BehaviourBase {
 public:
  Ref<engine::SceneObject> badge;
  ReferenceGetter lastDay{ReferenceType::Longs, "longs.daily.days"};

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;

 private:
  Routine Watch();
};

}  // namespace Morvik::Samples
