#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"

namespace engine {
class Renderer;
}  // namespace engine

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
  template <class T>
  void Hide(IActor* actor);

  std::vector<Link<engine::Renderer>> grounded_;  // his shadow and his ring, which would stay below him
  bool completed = false;                         // the local player has taken off here
};

}  // namespace Morvik
