#pragma once

#include "core/services/BehaviourBase.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"

namespace Morvik {

// The hang-glider: runs the local player's camera while he takes off.
class EscapeDeltaplanManager : public BehaviourBase {
 public:
  Ref<InteractiveSimpleProcessorTimer> processor;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnStart(IActor* actor);
  void OnStop(IActor* actor);
  void OnComplete(const std::vector<Ref<IActor>>& actors);

  bool completed = false;  // the local player has taken off here
};

}  // namespace Morvik
