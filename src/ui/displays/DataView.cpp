/*
 * Fills a row of labels from a dictionary and passes the button's press on to `OnClick`. `Attach`
 * has to be called before presses arrive.
 */
#include "ui/displays/DataView.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Dictionary.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void DataView::Attach() { UTExtensions::SafeSetPress(button, this, &DataView::OnPressed); }

void DataView::Set(Dictionary* values) {
  if (!values) return;
  size_t place = 0;
  for (const auto& [key, value] : *values) {
    // Surplus values are dropped; labels left without a value keep their old text.
    if (place == dataTexts.size()) break;
    ExtensionMethods::SafeSetText(dataTexts[place++], value.ToText());
  }
}

void DataView::Describe(engine::Type& type) {
  type.Field("dataTexts", &DataView::dataTexts);
  type.Field("button", &DataView::button);
}
ENGINE_TYPE(DataView)

}  // namespace Morvik
