/*
 * Fills a list item with one translated text, and hands its own transform to the list as the
 * rectangle to lay out.
 */
#include "projects/skelvane/screens/characters/ItemBiography.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "ui/lists/IUIItemRect.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// The string is a translation key, looked up once here; a later change of language does not reach
// the text by itself.
void ItemBiography::Initialize(const Params& parameters) {
  ExtensionMethods::SafeSetText(text, ExtensionMethods::Translate(parameters.Get<std::string>()));
}

engine::Rectangle* ItemBiography::Rect() { return As<engine::Rectangle>(transform); }

void ItemBiography::Describe(engine::Type& type) { type.Field("text", &ItemBiography::text); }
ENGINE_TYPE(ItemBiography)

}  // namespace Morvik
