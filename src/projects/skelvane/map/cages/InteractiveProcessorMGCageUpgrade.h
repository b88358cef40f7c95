#pragma once

#include "projects/skelvane/map/cages/InteractiveProcessorMGCage.h"

namespace Morvik {

class Cage;

// The hunter's mini-game at an occupied cage: each success lengthens the rescue. It ends with the first
// failure, the fifteenth success or the time limit.
class InteractiveProcessorMGCageUpgrade : public InteractiveProcessorMGCage {
 public:
  Ref<Cage> cage;

  void Simulate(const Params& parameters) override;
  void Success(const Params& parameters) override;
  void Failure(const Params& parameters) override;
  void Result(const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void TimerComplete(IActor* hunter) override;

 private:
  void Finish(IActor* hunter);
};

}  // namespace Morvik
