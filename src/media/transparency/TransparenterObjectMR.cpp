/*
 * Swaps the shared material of one renderer between a normal and an invisible one, and acts only
 * when the state changes.
 */
#include "media/transparency/TransparenterObjectMR.h"

#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void TransparenterObjectMR::SetVisible(bool visible) {
  // Noted before the first swap; read after it, this would be the invisible material, and showing
  // the scenery would change nothing.
  if (renderer && !normalMaterial) normalMaterial = renderer->SharedMaterial();
  if (std::exchange(visible_, visible) == visible) return;
  if (renderer) renderer->SetSharedMaterial(visible ? normalMaterial : invisibleMaterial);
}

// Replaces whatever renderer was set and leaves normalMaterial as it is.
void TransparenterObjectMR::Reset() { renderer = object->GetBelow<engine::Renderer>(true); }

void TransparenterObjectMR::Describe(engine::Type& type) {
  type.Field("invisibleMaterial", &TransparenterObjectMR::invisibleMaterial);
  type.Field("normalMaterial", &TransparenterObjectMR::normalMaterial);
  type.Field("renderer", &TransparenterObjectMR::renderer);
  type.Field("visible", &TransparenterObjectMR::visible_);
  type.Method("SetVisible", &TransparenterObjectMR::SetVisible);
}
ENGINE_TYPE(TransparenterObjectMR)

}  // namespace Morvik
