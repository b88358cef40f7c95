#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// Sounds each time that the helicopter settles on the ground.
class HelicopterAnimationCallback : public BehaviourBase {
 public:
  int32_t soundIdleStep = 13;

  // For the clip of the idle movement.
  void OnIdleAnimationComplete();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
