/*
 * Turns the description of a portrait into a texture that is drawn later. MakeTexture first looks
 * for the files, so a wrong path fails at once and not at the first drawing.
 */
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

namespace {

void RequireFile(std::string_view kind, const std::string& path) {
  // The folder is what precedes the last slash: "Units/Mona" is looked for among the paths listed
  // for "Units".
  const size_t slash = path.rfind('/');
  const std::string folder = slash == path.npos ? "" : path.substr(0, slash);
  if (!std::ranges::count(Client::Current().Of<Resources>().List(folder), path)) {
    throw std::runtime_error(Text::Format("There is no {0} \"{1}\"", kind, path));
  }
}

}  // namespace

Texture* Portrait::MakeTexture() {
  RequireFile("template", model);
  if (!pose.empty()) RequireFile("clip", pose);
  // The fields are read through the Ref at drawing time, not copied now. At scale 2 the side comes
  // to 512 pixels.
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
  type.Field("pose", &Portrait::pose);
  type.Field("time", &Portrait::time);
}
ENGINE_TYPE(Portrait)

}  // namespace engine
