#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/objects/Map.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace Morvik {

// The materials of a model, for code that recolours it. Each list is made when it is first asked for.
class MaterialsContainer : public BehaviourBase {
 public:
  std::string ignoreTag = "IgnoreMaterials";

  // Unless content names them: all below it but shadows, particles and those with the tag.
  const std::vector<Ref<engine::Renderer>>& Renderers();
  // Their own copies: all of them, and the first of each.
  const std::vector<Ref<engine::Material>>& Materials();
  const engine::Map<Ref<engine::Renderer>, Ref<engine::Material>>& MaterialsDict();

  static void Describe(engine::Type& type);

 private:
  std::vector<Ref<engine::Renderer>> renderers_;
  std::vector<Ref<engine::Material>> materials_;
  engine::Map<Ref<engine::Renderer>, Ref<engine::Material>> materialsDict_;
};

}  // namespace Morvik
