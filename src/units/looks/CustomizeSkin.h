#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Ref.h"

namespace engine {
class SkinnedRenderer;
class Type;
}  // namespace engine

namespace Morvik {

// A renderer whose mesh comes in variants, each with its own materials.
struct CustomizeSkin {
  std::string resourceMesh = "head";
  std::string resourceMaterial = "head";
  Ref<engine::SkinnedRenderer> skin;
  int32_t meshVariants = 0;

  // Draws a mesh. Number 3 with material 7 is the mesh "head_03" and the material "head3_7".
  void Apply(int32_t material, const std::string& meshesPath, const std::string& materialsPath) const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
