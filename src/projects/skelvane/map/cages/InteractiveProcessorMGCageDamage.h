#pragma once

#include "projects/skelvane/map/cages/InteractiveProcessorMGCage.h"

namespace Morvik {

// The hunter's mini-game while he carries a survivor. Each success raises the level of the cage, into which
// the hunter's client puts the survivor after the fourth one or when the time is up.
class InteractiveProcessorMGCageDamage : public InteractiveProcessorMGCage {
 public:
  bool StartInteract(IActor* hunter, Clamper* multiplier) override;
  void StopInteract(IActor* hunter) override;
  void Simulate(const Params& parameters) override;
  void Success(const Params& parameters) override;
  void Result(const Params& parameters) override;

 protected:
  Routine MainCoroutine(Link<IActor> hunter, Ref<Clamper> multiplier) override;
  void TimerComplete(IActor* hunter) override;
  void ProgressComplete(bool net) override;

 private:
  void Report();
  void Imprison(IActor* hunter);
};

}  // namespace Morvik
