#pragma once

#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"

namespace Morvik {

// The rescue of a prisoner by an ally, whose lockpicks speed it up.
class InteractiveSimpleProcessorCageHelpAlly : public InteractiveSimpleProcessorTimer {
 public:
  // For anybody but the prisoner.
  bool GetAvailable(IActor* actor) override;

 protected:
  Routine TimerCoroutine(Link<IActor> actor, Ref<Clamper> multiplier) override;
};

}  // namespace Morvik
