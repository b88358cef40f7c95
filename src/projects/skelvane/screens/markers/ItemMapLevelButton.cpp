/*
 * Announces a floor of the map when pressed, and shows whether its own floor is the chosen one.
 * The press itself changes nothing here: it sends MapLevel to the UI subscribers, of which this
 * button is one, and Reaction then sets the look.
 */
#include "projects/skelvane/screens/markers/ItemMapLevelButton.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemMapLevelButton::Initialize(const Params& parameters) {
  ExtensionMethods::SafeSetText(textButton, parameters.Get<std::string>());
  mapLevelId_ = parameters.Get<int32_t>();
}

void ItemMapLevelButton::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  UTExtensions::SafeSetPress(
      button, this, [this] { ExtensionsBase::Reaction(StaticType::UI, Message::MapLevel, {mapLevelId_}); });
}

void ItemMapLevelButton::Reaction(Message message, const Params& parameters) {
  // A message with another floor releases the button, so a press on one of several deselects the
  // one before.
  if (message == Message::MapLevel) SetSelected(parameters.Get<int32_t>() == mapLevelId_);
}

void ItemMapLevelButton::SetSelected(bool selected) {
  // The floor that is already shown can't be chosen again.
  button->SetEnabled(!selected);
  ExtensionMethods::SafeSetAlpha(imageButton, selected ? 0.5f : 1);
}

void ItemMapLevelButton::Describe(engine::Type& type) {
  type.Field("button", &ItemMapLevelButton::button);
  type.Field("textButton", &ItemMapLevelButton::textButton);
  type.Field("imageButton", &ItemMapLevelButton::imageButton);
  type.Field("view", &ItemMapLevelButton::view);
}
ENGINE_TYPE(ItemMapLevelButton)

}  // namespace Morvik
