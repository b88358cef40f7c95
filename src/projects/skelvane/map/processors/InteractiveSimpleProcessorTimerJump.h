#pragma once

#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"

namespace Morvik {

class SwitcherManager;

// Is offered at any distance while the map's power is on, and otherwise only nearby.
class InteractiveSimpleProcessorTimerJump : public InteractiveSimpleProcessorTimer {
 public:
  bool GetAvailable(IActor* actor) override;

 protected:
  void WhenStarted() override;

 private:
  Link<SwitcherManager> manager;
};

}  // namespace Morvik
