/*
 * Writes a given text into a label below the object and connects the option. As SetValue does
 * nothing here, a value sent to this element leaves the text as it is; only SetText changes it.
 */
#include "screens/options/ItemOptionTextbox.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void ItemOptionTextbox::Initialize(const Params& parameters) {
  Init(parameters.Get<std::string>(), parameters.Get<OptionType>());
}

void ItemOptionTextbox::Init(const std::string& text, OptionType option) {
  SetText(text);
  Connect(option);
}

void ItemOptionTextbox::SetText(const std::string& text) {
  ExtensionMethods::SafeSetText(object->GetBelow<engine::TextGraphic>(true), text);
}

ENGINE_TYPE(ItemOptionTextbox)

}  // namespace Morvik
