/*
 * Names the fields of a skinned renderer, its root bone and bones, for the engine's type
 * description.
 */
#include "engine/graphics/SkinnedRenderer.h"

#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"

namespace engine {

void SkinnedRenderer::Describe(engine::Type& type) {
  type.Field("rootBone", &SkinnedRenderer::rootBone);
  type.Field("bones", &SkinnedRenderer::bones);
}
ENGINE_TYPE(SkinnedRenderer)

}  // namespace engine
