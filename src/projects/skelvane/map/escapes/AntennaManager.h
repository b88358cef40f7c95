#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

class InteractiveSimpleProcessor;

// Shows an effect on the antenna from the moment at which it can be worked on.
class AntennaManager : public BehaviourBase {
 public:
  Ref<InteractiveSimpleProcessor> antennaProcessor;
  Ref<engine::SceneObject> antennaEffect;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnAntennaAvailable();
};

}  // namespace Morvik
