/*
 * Hands the controller to the GPU animation, where the base class would dress the renderer. The
 * base's SetData calls ApplyMaterials after storing the controller; without controller or
 * animation nothing happens.
 */
#include "projects/crowd/crowds/CustomizerCrowdGPU.h"

#include "engine/objects/Type.h"
#include "projects/crowd/crowds/TopDownPController.h"
#include "units/animation/crowds/GPUAnimationSystem.h"

namespace Morvik {

void CustomizerCrowdGPU::ApplyMaterials() {
  if (gpuAnimation && pController) gpuAnimation->InitSimple(pController);
}

void CustomizerCrowdGPU::Describe(engine::Type& type) {
  type.Field("gpuAnimation", &CustomizerCrowdGPU::gpuAnimation);
}
ENGINE_TYPE(CustomizerCrowdGPU)

}  // namespace Morvik
