/*
 * Turns a team number from a message into a texture and puts it on each listed renderer that has a
 * material.
 */
#include "units/looks/DiffuseChanger.h"

#include "engine/graphics/Material.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"

namespace Morvik {

void DiffuseChanger::Reaction(Message message, const Params& parameters) {
  if (message != Message::SetTeam) return;
  // As an unsigned number -1 becomes huge, so the one test below turns away negative teams as well
  // as those without a texture.
  const auto team = static_cast<size_t>(parameters.Get<int32_t>());
  if (team >= textures.size()) return;
  for (engine::Renderer* renderer : renderers) {
    if (engine::Material* material = renderer ? renderer->OwnMaterial() : nullptr)
      material->SetTexture(textures[team]);
  }
}

void DiffuseChanger::Describe(engine::Type& type) {
  type.Field("renderers", &DiffuseChanger::renderers);
  type.Field("textures", &DiffuseChanger::textures);
}
ENGINE_TYPE(DiffuseChanger)

}  // namespace Morvik
