#pragma once

#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"

namespace Morvik {

// The rescue of a prisoner by an ally, whose lockpicks speed it up. However often it is begun anew, it counts
// once: what the prisoner has opened himself counts for whoever completes it.
class InteractiveSimpleProcessorCageHelpAlly : public InteractiveSimpleProcessorTimer {
 public:
  // For anybody but the prisoner.
  bool GetAvailable(IActor* actor) override;
  // For a new prisoner.
  void Reset() override;

 protected:
  Routine TimerCoroutine(Link<IActor> actor, Ref<Clamper> multiplier) override;
  void TimerComplete(bool net) override;
  void Credit(IActor* actor, float share) override;

 private:
  float uncounted_ = 1;  // the share of this rescue that has counted for nobody yet
};

}  // namespace Morvik
