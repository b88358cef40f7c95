/*
 * Registers the clip's name and material as fields, so that the engine's type system knows them.
 */
#include "units/animation/crowds/GPUAnimationClip.h"

#include "engine/objects/Type.h"

namespace Morvik::GPUANIMATION {

void GPUAnimationClip::Describe(engine::Type& type) {
  type.Field("name", &GPUAnimationClip::name);
  type.Field("material", &GPUAnimationClip::material);
}
ENGINE_TYPE(GPUAnimationClip)

}  // namespace Morvik::GPUANIMATION
