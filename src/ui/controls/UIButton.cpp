/*
 * Shows and hides a button by messages, and sends its own message once the press has played. The
 * subscription made at the start feeds Reaction, while clicks arrive through OnTweenComplete.
 */
#include "ui/controls/UIButton.h"

#include <algorithm>

#include "engine/objects/Type.h"

namespace Morvik {

void UIButton::WhenStarted() {
  if (!IsPlaying()) return;
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  if (hideOnStart) object->SetActive(false);
}

void UIButton::OnTweenComplete() {
  UIButtonBase::OnTweenComplete();
  // Hidden before the message goes out, so a reaction to it can show the button again.
  if (hideOnClick) object->SetActive(false);
  // A button without a message still plays its sound and hides.
  if (messageOnClick == Message::None) return;
  engine::Log::Info("[UIButton] Click event to button " + object->name, this);
  ExtensionsBase::Reaction(StaticType::UI, messageOnClick);
}

void UIButton::Reaction(Message message, const Params&) {
  if (std::ranges::count(messagesToShow, message)) object->SetActive(true);
  // Tested second, so a message in both lists ends with the button hidden.
  if (std::ranges::count(messagesToHide, message)) object->SetActive(false);
}

void UIButton::Event(Message message, const Params& parameters) {
  engine::Log::Info(object->name + " Event: " + engine::ToText(message), this);
  Sender::Event(message, parameters);
}

void UIButton::Describe(engine::Type& type) {
  type.Field("messagesToShow", &UIButton::messagesToShow);
  type.Field("messagesToHide", &UIButton::messagesToHide);
  type.Field("messageOnClick", &UIButton::messageOnClick);
  type.Field("hideOnClick", &UIButton::hideOnClick);
  type.Field("hideOnStart", &UIButton::hideOnStart);
}
ENGINE_TYPE(UIButton)

}  // namespace Morvik
