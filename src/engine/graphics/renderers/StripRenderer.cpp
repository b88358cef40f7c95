/*
 * Registers the widths and colours of both ends, the settings that renderers derived from the
 * strip have in common.
 */
#include "engine/graphics/renderers/StripRenderer.h"

#include "engine/objects/Type.h"

namespace engine {

void StripRenderer::Describe(engine::Type& type) {
  type.Field("startWidth", &StripRenderer::startWidth);
  type.Field("endWidth", &StripRenderer::endWidth);
  type.Field("startColor", &StripRenderer::startColor);
  type.Field("endColor", &StripRenderer::endColor);
}
ENGINE_TYPE(StripRenderer)

}  // namespace engine
