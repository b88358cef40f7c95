#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace Morvik {

class InteractiveSimpleBehaviour;

// An item shines only for a player who can pick it up: it may be for the other side, or he has enough of
// them.
class ItemShine : public BehaviourBase {
 public:
  Ref<InteractiveSimpleBehaviour> item;
  Ref<engine::SceneObject> shine;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;

 private:
  Routine Watch();
};

}  // namespace Morvik
