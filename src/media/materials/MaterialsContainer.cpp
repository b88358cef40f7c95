/*
 * Gathers the renderers below an object and the materials they use, filling three caches on
 * demand. Materials and MaterialsDict both start from Renderers, so its filter decides what they
 * hold. A cache with content is returned as it stands, so parts added to the model later do not
 * appear in it.
 */
#include "media/materials/MaterialsContainer.h"

#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

const std::vector<Ref<engine::Renderer>>& MaterialsContainer::Renderers() {
  // An empty result is not remembered: the next call searches again.
  if (!renderers_.empty()) return renderers_;
  for (engine::Renderer* renderer : object->GetAllBelow<engine::Renderer>(true)) {
    engine::SceneObject* part = renderer->object;
    bool tagged = !ignoreTag.empty() && part->tag == ignoreTag;
    // Without its first letter the word matches both "Shadow" and "shadow".
    if (!tagged && !engine::Text::Contains(part->name, "hadow") && !part->Get<engine::ParticleSystem>())
      renderers_.push_back(renderer);
  }
  return renderers_;
}

const std::vector<Ref<engine::Material>>& MaterialsContainer::Materials() {
  if (!materials_.empty()) return materials_;
  for (engine::Renderer* renderer : Renderers()) {
    // A renderer with three materials adds three entries, so positions here do not match those in
    // Renderers.
    if (renderer) std::ranges::copy(renderer->OwnMaterials(), std::back_inserter(materials_));
  }
  return materials_;
}

const engine::Map<Ref<engine::Renderer>, Ref<engine::Material>>& MaterialsContainer::MaterialsDict() {
  if (!materialsDict_.empty()) return materialsDict_;
  for (engine::Renderer* renderer : Renderers()) {
    if (renderer) materialsDict_.set(renderer, renderer->OwnMaterial());
  }
  return materialsDict_;
}

void MaterialsContainer::Describe(engine::Type& type) {
  type.Field("ignoreTag", &MaterialsContainer::ignoreTag);
  type.Field("renderers", &MaterialsContainer::renderers_);
}
ENGINE_TYPE(MaterialsContainer)

}  // namespace Morvik
