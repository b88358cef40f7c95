#pragma once

#include <string>

#include "engine/objects/Ref.h"

namespace engine {
class Material;
class Texture;
}  // namespace engine

namespace Morvik {

// A texture for one property of a material.
struct TextureMap {
  std::string name;
  Ref<engine::Texture> texture;

  void Apply(engine::Material* material) const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
