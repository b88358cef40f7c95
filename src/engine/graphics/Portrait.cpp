#include "engine/graphics/Portrait.h"

#include <stdexcept>

#include "engine/content/Resources.h"
#include "engine/drawing/Drawing.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace engine {

Texture* Portrait::MakeTexture() {
  const size_t slash = model.rfind('/');
  const std::string folder = slash == model.npos ? "" : model.substr(0, slash);
  if (!std::ranges::count(Client::Current().Of<Resources>().List(folder), model)) {
    throw std::runtime_error(Text::Format("There is no template \"{0}\"", model));
  }
  return Texture::CreateDeferred(side, side, [portrait = Ref<Portrait>(this)](float scale) {
    return Client::Current().Of<Drawing>().DrawPortrait(*portrait, Maths::RoundToInt32(side * scale));
  });
}

void Portrait::Describe(engine::Type& type) {
  type.Field("model", &Portrait::model);
  type.Field("turn", &Portrait::turn);
  type.Field("focus", &Portrait::focus);
  type.Field("offset", &Portrait::offset);
  type.Field("span", &Portrait::span);
}
ENGINE_TYPE(Portrait)

}  // namespace engine
