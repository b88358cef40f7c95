#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace Morvik {

// Tells a prisoner that only one survivor is free, since the match ends when that one goes, and then that it
// is over.
class LastAllyWarning : public BehaviourBase {
 public:
  Ref<engine::SceneObject> words;
  Ref<engine::SceneObject> lost;  // above the veil that falls then

  static void Describe(engine::Type& type);

 private:
  void EachFrame() override;
};

}  // namespace Morvik
