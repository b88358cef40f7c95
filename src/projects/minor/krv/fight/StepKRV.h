#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {
class SoundEventsContainerMono;
}

namespace Morvik::KRV {

// Lets the clips of a walk sound.
class StepKRV : public BehaviourBase {
 public:
  Ref<SoundEventsContainerMono> soundEventsContainer;

  void Step();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::KRV
