/*
 * Puts a texture into the material property called name.
 */
#include "media/materials/TextureMap.h"

#include "engine/graphics/Material.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"

namespace Morvik {

void TextureMap::Apply(engine::Material* material) const {
  // A null material is skipped here, so TextureVariant can pass its own on unchecked.
  if (material) material->SetTexture(name, texture);
}

void TextureMap::Describe(engine::Type& type) {
  type.Field("name", &TextureMap::name);
  type.Field("texture", &TextureMap::texture);
}

}  // namespace Morvik
