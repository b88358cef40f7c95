#include "projects/minor/quenmar/screens/ItemMenuQuenmar.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/minor/quenmar/screens/QuenmarMenu.h"

namespace Morvik::UI::QUENMAR {

void ItemMenuQuenmar::Initialize(const Params& parameters) {
  ItemQuenmar::Initialize(parameters);
  const std::string name = engine::ToText(parameters.Get<QuenmarMenu>());
  text->SetText(ExtensionMethods::Translate("menu_item_" + engine::Text::ToLower(name)));
  ExtensionMethods::SafeSetSprite(icon, "UI/Icons/Menu/" + name);
}

void ItemMenuQuenmar::Describe(engine::Type& type) {
  type.Field("text", &ItemMenuQuenmar::text);
  type.Field("icon", &ItemMenuQuenmar::icon);
}
ENGINE_TYPE(ItemMenuQuenmar)

}  // namespace Morvik::UI::QUENMAR
