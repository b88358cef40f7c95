/*
 * Applies a skin to a model: materials go onto the renderers of its parts, and its extra objects
 * are shown or hidden. Only switching on touches materials.
 */
#include "projects/skelvane/data/skins/UnitSkin.h"

#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void UnitSkinPart::Activate() {
  // Replaces the renderer's whole list; an empty list leaves the renderer as it is.
  if (bodyPartRenderer && !materials.empty()) bodyPartRenderer->SetSharedMaterials(materials);
}

void UnitSkinPart::Describe(engine::Type& type) {
  type.Field("bodyPartRenderer", &UnitSkinPart::bodyPartRenderer);
  type.Field("materials", &UnitSkinPart::materials);
}
ENGINE_TYPE(UnitSkinPart)

UnitSkin::UnitSkin(std::string id, int32_t skinPartsCount)
    : id(std::move(id)), skinParts{New<UnitSkinPart>(skinPartsCount)} {}

void UnitSkin::SetActive(bool active) {
  if (active) {
    for (UnitSkinPart* part : skinParts) part->Activate();
  }
  for (engine::SceneObject* object : objects) {
    // Empty entries in the list are passed over.
    if (object) object->SetActive(active);
  }
}

void UnitSkin::Describe(engine::Type& type) {
  type.Field("id", &UnitSkin::id);
  type.Field("skinParts", &UnitSkin::skinParts);
  type.Field("objects", &UnitSkin::objects);
}
ENGINE_TYPE(UnitSkin)

}  // namespace Morvik
