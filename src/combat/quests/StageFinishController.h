#pragma once

#include "engine/scene/Component.h"

namespace Morvik {

// Wakes the boss when a player of a flat game enters its trigger.
class StageFinishController : public engine::Component {
 public:
  Ref<engine::SceneObject> boss;

  void ActivateBoos();

  static void Describe(engine::Type& type);

 protected:
  void WhenTriggerEntered(engine::Collider* other) override;
};

}  // namespace Morvik
