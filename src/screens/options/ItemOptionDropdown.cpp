/*
 * Adapts a dropdown to the float value of an option, so that the third choice reads as 2. Init
 * fills the list and selects an entry before it connects to the UI service. Reads, writes and
 * changes then also pass through LabelItem, which copies the chosen text to the item's label.
 */
#include "screens/options/ItemOptionDropdown.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Dropdown.h"

namespace Morvik {

void ItemOptionDropdown::Initialize(const Params& parameters) {
  Init(parameters.Get<std::vector<Value>>(), parameters.Get<int32_t>(), parameters.Get<OptionType>());
}

void ItemOptionDropdown::Init(const std::vector<Value>& values, int32_t index, OptionType option) {
  dropdown_ = object->Get<engine::Dropdown>();
  if (dropdown_) {
    std::vector<std::string> texts;
    for (const Value& value : values) texts.push_back(value.ToText());
    dropdown_->AddOptions(texts);
    dropdown_->SetIndex(index);
  }
  Connect(option);
}

float ItemOptionDropdown::GetValue() {
  if (!dropdown_) return NoValue("Dropdown");
  LabelItem();
  return static_cast<float>(dropdown_->Index());
}

void ItemOptionDropdown::SetValue(float value) {
  // Written as a negated range so that NaN is refused too. With three choices, 3 and -1 are
  // ignored, while 2.9 passes and is cut to index 2 below.
  if (!dropdown_ || !(value >= 0 && value < static_cast<float>(dropdown_->Options().size()))) return;
  dropdown_->SetIndex(static_cast<int32_t>(value));
  dropdown_->Refresh();
  LabelItem();
}

void ItemOptionDropdown::OnValueChange() {
  ItemOptionElement::OnValueChange();
  LabelItem();
}

void ItemOptionDropdown::LabelItem() {
  // An index past the end has no text to copy; with an empty list, index 0 already meets a size of
  // 0.
  if (!dropdown_ || !dropdown_->item || dropdown_->Index() >= std::ssize(dropdown_->Options())) return;
  ExtensionMethods::SafeSetText(dropdown_->item->object->GetBelow<engine::TextGraphic>(true),
                                dropdown_->Options()[dropdown_->Index()]);
}

ENGINE_TYPE(ItemOptionDropdown)

}  // namespace Morvik
