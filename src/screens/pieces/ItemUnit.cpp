/*
 * Fills one place of a row with a translated name and a picture that is loaded by its name.
 */
#include "screens/pieces/ItemUnit.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

void ItemUnit::Initialize(const Params& parameters) {
  Init(parameters.Get<int32_t>(), parameters.Get<std::string>(0), parameters.Get<std::string>(1));
}

void ItemUnit::Init(int32_t index, const std::string& nameKey, const std::string& sprite) {
  Move(index);
  ExtensionMethods::SafeSetText(title, ExtensionMethods::Translate(nameKey));
  // The name is added to the folder, so "tank" asks for "Textures/Units/tank"; without an icon
  // nothing is loaded.
  if (icon) icon->SetSprite(ResourcesLoader()->Load<engine::Sprite>("Textures/Units/" + sprite));
}

void ItemUnit::Describe(engine::Type& type) {
  type.Field("title", &ItemUnit::title);
  type.Field("icon", &ItemUnit::icon);
}
ENGINE_TYPE(ItemUnit)

}  // namespace Morvik
