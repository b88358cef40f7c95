#pragma once

#include "combat/scenery/SimpleEnabler.h"

namespace Morvik {

class InteractiveSimpleBehaviour;

// A hole in a floor, through which any number of units jump down to where this object is.
class CollapseManager : public SimpleEnabler {
 public:
  Ref<InteractiveSimpleBehaviour> behaviour;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void OnComplete(const std::vector<Ref<IActor>>& actors) override;
};

}  // namespace Morvik
