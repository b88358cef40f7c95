#pragma once

#include "combat/scenery/SimpleEnabler.h"

namespace Morvik {

class InteractiveSimpleBehaviour;

// Climbing out on a rope: runs the climber's camera, and frees the rope for the next one.
class EscapeRopeManager : public SimpleEnabler {
 public:
  Ref<InteractiveSimpleBehaviour> behaviour;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void OnComplete(const std::vector<Ref<IActor>>& actors) override;

 private:
  void OnStart(IActor* actor);
  void OnStop(IActor* actor);
  Routine FreeRope();

  bool completed = false;  // the local player has climbed out here
};

}  // namespace Morvik
