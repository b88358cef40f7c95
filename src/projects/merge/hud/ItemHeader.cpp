/*
 * Fills a row with a translated title and points its button at a page, or hides the button if the
 * page is None.
 */
#include "projects/merge/hud/ItemHeader.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/controls/UIButtonSetPage.h"

namespace Morvik {

void ItemHeader::Initialize(const Params& parameters) {
  ExtensionMethods::SafeSetText(text, ExtensionMethods::Translate(parameters.Get<std::string>()));
  const Page page = parameters.Get<Page>();
  if (page == Page::None) return ExtensionMethods::SafeSetGOstate(button, false);
  if (button) button->SetPage(page);
}

engine::Button* ItemHeader::HeaderButton() const {
  // The engine's button is looked up on the object that carries the UIButtonSetPage. The result is
  // null if none is assigned.
  return button ? button->object->Get<engine::Button>() : nullptr;
}

void ItemHeader::Describe(engine::Type& type) {
  type.Field("button", &ItemHeader::button);
  type.Field("text", &ItemHeader::text);
}
ENGINE_TYPE(ItemHeader)

}  // namespace Morvik
