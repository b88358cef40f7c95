#pragma once

#include <vector>

#include "combat/interaction/InteractiveSimpleProcessor.h"

namespace Morvik {

// Switches objects on while it is used. They do the work, and tell it when that is done.
class InteractiveSimpleProcessorObjectEnabler : public InteractiveSimpleProcessor {
 public:
  std::vector<Ref<engine::Transform>> objectsToEnable;

  std::vector<Ref<engine::Transform>>& ObjectsToEnable() { return objectsToEnable; }
  bool StartInteract(IActor* actor, Clamper* multiplier) override;
  void StopInteract(IActor* actor) override;
  // While the objects are on, whoever asks.
  bool IsBeingUsed(IActor*) override { return enabledObjects_; }
  void ForceLastActor(IActor* actor) override;

  // For content. The other clients aren't told of this completion.
  void OnChangePercent(Clamper* value);
  void SetCompleted();
  using InteractiveSimpleProcessor::SetCompleted;

  static void Describe(engine::Type& type);

 private:
  void SwitchObjects(bool on);

  bool enabledObjects_ = false;
  Link<IActor> lastActor_;
};

}  // namespace Morvik
