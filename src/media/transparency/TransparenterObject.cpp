/*
 * Spreads visibility and material over a list of parts, each of which does its own fade. The fades
 * run as routines of this component, which is why it hands itself to On().
 */
#include "media/transparency/TransparenterObject.h"

#include "engine/objects/Type.h"
#include "media/transparency/TransparenterRenderer.h"

namespace Morvik {

void TransparenterObject::WhenStarted() {
  for (TransparenterRenderer* part : renderers) {
    if (part) part->Init();
  }
}

void TransparenterObject::SetVisible(bool visible) {
  // A repeated call with the same value ends here and leaves a running fade alone.
  if (std::exchange(visible_, visible) == visible) return;
  for (TransparenterRenderer* part : renderers) {
    if (part) part->On(visible, this);
  }
}

void TransparenterObject::SetMaterial(engine::Material* material) {
  for (TransparenterRenderer* part : renderers) {
    if (part) part->SetMaterial(material);
  }
}

void TransparenterObject::Describe(engine::Type& type) {
  type.Field("renderers", &TransparenterObject::renderers);
  type.Field("visible", &TransparenterObject::visible_);
  type.Method("SetVisible", &TransparenterObject::SetVisible);
}
ENGINE_TYPE(TransparenterObject)

}  // namespace Morvik
