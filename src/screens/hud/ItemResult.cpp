/*
 * Fills a row with the name of its own parameter and a value that comes as finished text.
 */
#include "screens/hud/ItemResult.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void ItemResult::Set(const std::string& text) {
  // The label is made from `parameter` on each call, so a change of it shows with the next Set.
  ExtensionMethods::SafeSetText(label, engine::Text::ToUpper(engine::ToText(parameter)));
  ExtensionMethods::SafeSetText(value, text);
}

void ItemResult::Describe(engine::Type& type) {
  type.Field("parameter", &ItemResult::parameter);
  type.Field("label", &ItemResult::label);
  type.Field("value", &ItemResult::value);
}
ENGINE_TYPE(ItemResult)

}  // namespace Morvik
