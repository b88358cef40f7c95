/*
 * Lists the root bone and the bones of a skinned renderer for the type system.
 */
#include "engine/SkinnedRenderer.h"

#include "engine/Transform.h"
#include "engine/Type.h"

namespace engine {

void SkinnedRenderer::Describe(engine::Type& type) {
  type.Field("rootBone", &SkinnedRenderer::rootBone);
  type.Field("bones", &SkinnedRenderer::bones);
}
ENGINE_TYPE(SkinnedRenderer)

}  // namespace engine
