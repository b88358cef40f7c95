#pragma once

#include "projects/skelvane/map/illusions/InteractiveProcessorIllusion.h"

namespace Morvik {

// A fake first-aid kit, which lures only the injured.
class InteractiveProcessorIllusionHeal : public InteractiveProcessorIllusion {
 public:
  bool GetAvailable(IActor* actor) override;
};

}  // namespace Morvik
