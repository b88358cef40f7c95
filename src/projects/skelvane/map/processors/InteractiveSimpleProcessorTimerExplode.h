#pragma once

#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"

namespace Morvik {

// Needs dynamite, and uses it up.
class InteractiveSimpleProcessorTimerExplode : public InteractiveSimpleProcessorTimer {
 public:
  bool GetAvailable(IActor* actor) override;

 protected:
  void TimerComplete(bool net) override;

 private:
  void UseDynamite(IActor* actor);
};

}  // namespace Morvik
