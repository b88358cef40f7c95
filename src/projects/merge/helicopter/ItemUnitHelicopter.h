#pragma once

#include "core/services/BehaviourBase.h"
#include "projects/merge/helicopter/HeliState.h"

namespace engine {
class Animator;
}

namespace Morvik {

// The helicopter itself: how it moves, and whether its rotor turns.
class ItemUnitHelicopter : public BehaviourBase {
 public:
  Ref<engine::Transform> helicopter;
  Ref<engine::Transform> helicopterProp;  // the rotor
  Ref<engine::Animator> animator;

  void SetState(HeliState state);
  void ActivateProp(bool active);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
