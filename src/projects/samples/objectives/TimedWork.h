#pragma once

#include <vector>

#include "combat/interaction/InteractiveSimpleProcessor.h"

namespace Morvik::Samples {

// Shows how a processor is written: it completes after some seconds of use, to which each user adds his own.
class TimedWork : public InteractiveSimpleProcessor {
 public:
  float seconds = 15;
  bool resetOnComplete = false;

  bool Completed() override { return done_ >= 1; }
  bool IsInProcess() override { return done_ > 0; }
  float BaseTime() override { return seconds; }
  void SetBaseTime(float value) override { seconds = value; }
  float CurrentTime() override { return (1 - done_) * seconds; }
  bool StartInteract(IActor* actor, Clamper* multiplier) override;
  void StopInteract(IActor* actor) override;
  bool IsBeingUsed(IActor* actor) override;
  void CompleteNet() override;
  void ForceTimer(float percent, bool delta) override;
  using InteractiveSimpleProcessor::ForceTimer;

  static void Describe(engine::Type& type);

 private:
  struct Worker {
    Link<IActor> actor;
    Routine work;
  };

  Routine Work(Ref<Clamper> speed);
  void Finish();

  float done_ = 0;  // from 0 to 1
  std::vector<Worker> workers_;
};

}  // namespace Morvik::Samples
