/*
 * Sets the alpha of a list of renderers in one step when a zoom message comes, and ignores other
 * messages.
 */
#include "media/tweens/AlphaTweener.h"

#include "core/messages/Message.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void AlphaTweener::Reaction(Message message, const Params& parameters) {
  if (message != Message::Zoom) return;
  for (engine::Renderer* renderer : renderers) {
    // Its own material, so that other renderers with the same shared one keep their look.
    engine::Material* material = renderer ? renderer->OwnMaterial() : nullptr;
    if (!material) continue;
    engine::Color color = material->Color();
    // Zooming out gives 1 and not the earlier value: a material that began at 0.6 ends at 1.
    color.a = parameters.Get<bool>() ? alpha : 1;
    material->SetColor(color);
  }
}

void AlphaTweener::Describe(engine::Type& type) {
  type.Field("renderers", &AlphaTweener::renderers);
  type.Field("alpha", &AlphaTweener::alpha);
}
ENGINE_TYPE(AlphaTweener)

}  // namespace Morvik
