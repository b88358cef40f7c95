#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace Morvik {

class IActor;
class InteractiveSimpleProcessor;

// Switches objects off, and then others on, when an interaction is complete. Base of a map's machinery.
class SimpleEnabler : public BehaviourBase {
 public:
  Ref<InteractiveSimpleProcessor> processor;  // left out, that of its object
  std::vector<Ref<engine::SceneObject>> enable;
  std::vector<Ref<engine::SceneObject>> disable;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  virtual void OnComplete(const std::vector<Ref<IActor>>& actors);
};

}  // namespace Morvik
