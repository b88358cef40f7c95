/*
 * Applies texture maps to one material in list order, so a later map for the same property
 * replaces an earlier one.
 */
#include "media/materials/TextureVariant.h"

#include "engine/objects/Type.h"

namespace Morvik {

void TextureVariant::Apply(engine::Material* material) const {
  for (const TextureMap& map : textures) map.Apply(material);
}

void TextureVariant::Describe(engine::Type& type) { type.Field("textures", &TextureVariant::textures); }

}  // namespace Morvik
