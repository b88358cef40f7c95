#pragma once

#include "engine/scene/Component.h"

namespace Morvik {

class QuestObject;

// Swaps two objects some time after each switching on, and may complete a quest object then.
class AutoDisabler : public engine::Component {
 public:
  float delta = 0;  // seconds
  Ref<engine::SceneObject> hide;
  Ref<engine::SceneObject> show;
  Ref<QuestObject> autoComplete;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override { Start(Swap()); }

 private:
  Routine Swap();
};

}  // namespace Morvik
