#pragma once

#include <vector>

#include "media/materials/TextureMap.h"

namespace Morvik {

// Textures that belong together.
struct TextureVariant {
  std::vector<TextureMap> textures;

  void Apply(engine::Material* material) const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
