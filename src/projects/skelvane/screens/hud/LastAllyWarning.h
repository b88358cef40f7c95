#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace Morvik {

// Shown while the player is in a cage and only one survivor is free: the match ends when that one goes.
class LastAllyWarning : public BehaviourBase {
 public:
  Ref<engine::SceneObject> words;

  static void Describe(engine::Type& type);

 private:
  void EachFrame() override;
};

}  // namespace Morvik
