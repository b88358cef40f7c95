/*
 * Implements a settings row that leaves its value to a separate control. Init subscribes the UI
 * service and fills the row, values are read and written through element, and a click sends
 * OptionSave with the row itself.
 */
#include "screens/options/ItemOption.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/options/OptionEntity.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/pages/IUI.h"

namespace Morvik {

void ItemOption::Initialize(const Params& parameters) {
  // The number counts values of one type, not places in the list: string 1 is the picture and
  // string 2 the title, while string 0, the name, isn't read.
  Init(parameters.Get<int32_t>(0), parameters.Get<int32_t>(1), parameters.Get<std::string>(1),
       parameters.Get<std::string>(2), parameters.Get<IOptionEntity>());
}

void ItemOption::Init(int32_t index, int32_t optionId, const std::string& sprite, const std::string& text,
                      IOptionEntity* option) {
  if (IUI* ui = UI()) AddSubscriber(ui);
  Move(index);
  SetID(optionId);
  ExtensionMethods::SafeSetText(title, text);
  if (!sprite.empty()) ExtensionMethods::SafeSetSprite(icon, "Textures/OptionItems/" + sprite);
  // Without an option the row keeps the group and type it already has.
  if (!option) return;
  optionType = option->Type();
  groupType = option->GroupType();
}

void ItemOption::Active(bool enable) {
  object->SetActive(enable);
  // Writes the control's own value back to it so that it redraws; a dropdown, for example,
  // refreshes and sets its label again.
  if (enable) SetOptionValue(GetOptionValue());
}

void ItemOption::SetOptionValue(float value) {
  // A row without a control ignores the write, and GetOptionValue gives 0 for it.
  if (element) element->SetValue(value);
}

void ItemOption::SetOptionValue(OptionEntity* entry) {
  if (entry && entry->Type() == optionType) SetOptionValue(entry->Value()->current);
}

void ItemOption::ChangeParameter() { Event(Message::OptionSave, {this}); }

void ItemOption::Describe(engine::Type& type) {
  type.Field("title", &ItemOption::title);
  type.Field("icon", &ItemOption::icon);
  type.Field("border", &ItemOption::border);
  type.Field("element", &ItemOption::element);
  type.Field("elementPlace", &ItemOption::elementPlace);
  type.Field("groupType", &ItemOption::groupType);
  type.Field("optionType", &ItemOption::optionType);
  type.Method("OnClick", &ItemOption::OnClick);
}
ENGINE_TYPE(ItemOption)

}  // namespace Morvik
