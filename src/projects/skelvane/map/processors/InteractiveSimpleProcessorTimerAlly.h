#pragma once

#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"

namespace Morvik {

class AbilitiesController;

// Directly below a survivor's unit: lets an ally give him a painkiller while he is injured.
class InteractiveSimpleProcessorTimerAlly : public InteractiveSimpleProcessorTimer {
 public:
  bool GetAvailable(IActor* actor) override;
  bool StartInteract(IActor* actor, Clamper* multiplier) override;

 protected:
  void WhenStarted() override;
  void TimerComplete(bool net) override;

 private:
  void GivePainkiller(IActor* helper);

  // Both of the patient.
  Link<AbilitiesController> aController;
  Link<IUnitController> unit;
};

}  // namespace Morvik
