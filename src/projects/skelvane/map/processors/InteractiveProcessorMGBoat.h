#pragma once

#include "projects/skelvane/map/processors/InteractiveSimpleProcessorManaged.h"

namespace Morvik {

// Pumping up the boat. The client that hosts the holder tells the others of each change of the progress.
class InteractiveProcessorMGBoat : public InteractiveSimpleProcessorManaged {
 public:
  OnVoidEvent onPump;    // at each correct press
  OnVoidEvent onUnpump;  // and each wrong one

  OnVoidEvent& OnPump() { return onPump; }
  OnVoidEvent& OnUnpump() { return onUnpump; }

  using InteractiveSimpleProcessorManaged::SetProgress;
  void SetProgress(float value) override;
  bool StartInteract(IActor* user, Clamper* multiplier) override;
  void StopInteract(IActor* user) override;
  void Success(const Params& parameters) override;
  void Failure(const Params& parameters) override;
  void Simulate(const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void ProgressComplete(bool net) override;

 private:
  Routine Pump();
  void CreditTasks();

  Routine simulation_;
  bool eligibleQuest = false;  // the local player has pumped it from empty without a break
  bool wasError = false;
  float totalTime = 0;  // the real time at which he began
};

}  // namespace Morvik
