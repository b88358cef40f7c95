#pragma once

#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"

namespace Morvik {

// A first-aid station. It heals one injured unit to full health and is empty afterwards.
class SimpleHealSystem : public InteractiveSimpleProcessorTimer {
 public:
  // The looks of the cabinet, and what is in it.
  Ref<engine::SceneObject> openedGO;
  Ref<engine::SceneObject> closedGO;
  Ref<engine::SceneObject> emptyGO;
  Ref<engine::SceneObject> contents;

  bool GetAvailable(IActor* actor) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void TimerComplete(bool net) override;

 private:
  void Open(IActor* actor);
  void Close(IActor* actor);

  Link<IInteractive> timerBehaviour;
};

}  // namespace Morvik
