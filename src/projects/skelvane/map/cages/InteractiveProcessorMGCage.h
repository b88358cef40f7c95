#pragma once

#include "projects/skelvane/map/processors/InteractiveSimpleProcessorManaged.h"

namespace Morvik {

class ReferenceAbility;

// What the hunter's two mini-games with cages share: their result is the number of successes, not a progress.
class InteractiveProcessorMGCage : public InteractiveSimpleProcessorManaged {
 public:
  // In the current run.
  int32_t Successes() const { return successes; }

  void Success(const Params& parameters) override;
  // Even while it isn't available here.
  void CompleteNet() override;

 protected:
  int32_t successes = 0;
  Ref<ReferenceAbility> ability;  // that came with the last success or simulation
};

}  // namespace Morvik
