/*
 * Makes a sprite renderer's settings known to the engine's type description, pairing each public
 * field with the name under which it is listed.
 */
#include "engine/graphics/renderers/SpriteRenderer.h"

#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"

namespace engine {

void SpriteRenderer::Describe(engine::Type& type) {
  type.Field("sprite", &SpriteRenderer::sprite);
  type.Field("color", &SpriteRenderer::color);
  type.Field("sortingOrder", &SpriteRenderer::sortingOrder);
  type.Field("drawMode", &SpriteRenderer::drawMode);
  type.Field("size", &SpriteRenderer::size);
}
ENGINE_TYPE(SpriteRenderer)

}  // namespace engine
