#pragma once

#include "projects/skelvane/map/processors/InteractiveSimpleProcessorManaged.h"

namespace Morvik {

class Cage;
class ReferenceAbility;

// The hunter's mini-game at an occupied cage: each success lengthens the rescue. It ends with the first
// failure, the fifteenth success or the time limit.
class InteractiveProcessorMGCageUpgrade : public InteractiveSimpleProcessorManaged {
 public:
  Ref<Cage> cage;

  // In the current run.
  int32_t Successes() const { return successes; }

  void Simulate(const Params& parameters) override;
  void Success(const Params& parameters) override;
  void Failure(const Params& parameters) override;
  void Result(const Params& parameters) override;
  void CompleteNet() override;

  static void Describe(engine::Type& type);

 protected:
  void TimerComplete(IActor* hunter) override;

 private:
  void Finish(IActor* hunter);

  int32_t successes = 0;
  Ref<ReferenceAbility> ability;  // that came with the last success or simulation
};

}  // namespace Morvik
