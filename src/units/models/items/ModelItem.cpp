/*
 * Finds the skin of a wearable model: Init replaces even one set as a field, while Skin looks on
 * the object itself, and only while none is known.
 */
#include "units/models/items/ModelItem.h"

#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void ModelItem::Init() { skin = object->GetBelow<engine::SkinnedRenderer>(); }

engine::SkinnedRenderer* ModelItem::Skin() {
  if (!skin) skin = object->Get<engine::SkinnedRenderer>();
  return skin;
}

void ModelItem::Describe(engine::Type& type) {
  type.Field("type", &ModelItem::type);
  type.Field("skin", &ModelItem::skin);
}
ENGINE_TYPE(ModelItem)

}  // namespace Morvik
