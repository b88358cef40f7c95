#pragma once

#include "core/services/BehaviourBase.h"

namespace engine {
class Animator;
}

namespace Morvik::WENDRAKE {

// Shows that somebody takes a coin. The next one grows in its place, so that all who pass get one.
class RoadCoin : public BehaviourBase {
 public:
  Ref<engine::Animator> animator;  // with the trigger "Take"
  int32_t soundId = -1;            // -1: none

  static void Describe(engine::Type& type);

 protected:
  void WhenTriggerEntered(engine::Collider* other) override;
};

}  // namespace Morvik::WENDRAKE
