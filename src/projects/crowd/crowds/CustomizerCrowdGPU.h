#pragma once

#include "projects/crowd/crowds/CustomizerCrowd.h"

namespace Morvik {

namespace GPUANIMATION {
class GPUAnimationSystem;
}

// For models whose materials carry their movements: they wear the colours of their team, and no looks.
class CustomizerCrowdGPU : public CustomizerCrowd {
 public:
  Ref<GPUANIMATION::GPUAnimationSystem> gpuAnimation;

  void SetQuality(bool) override {}
  void ApplyMaterials() override;
  void Apply() override {}

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
