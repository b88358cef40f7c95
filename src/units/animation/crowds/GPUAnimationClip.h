#pragma once

#include <string>
#include <utility>

#include "engine/graphics/Material.h"

namespace Morvik::GPUANIMATION {

// A baked clip: the material that plays it.
class GPUAnimationClip : public engine::Object {
 public:
  std::string name;
  Ref<engine::Material> material;

  GPUAnimationClip() = default;
  GPUAnimationClip(std::string name, engine::Material* material)
      : name(std::move(name)), material(material) {}

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::GPUANIMATION
