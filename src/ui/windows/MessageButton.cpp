/*
 * Gives a message box button its click reaction, which plays the button's sound. The default
 * constructor registers that reaction in onClick, and the other constructor delegates to it, so
 * both kinds of button have it.
 */
#include "ui/windows/MessageButton.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"

namespace Morvik {

MessageButton::MessageButton() : sound(New<SoundGetter>("ui", "ui_button_click")) {
  onClick.Add(listener_.Get(), [button = Link<MessageButton>(this)] {
    if (button) button->OnClickReaction();
  });
}

MessageButton::MessageButton(std::string text, SoundGetter* sound, const engine::Color& colorBG,
                             const engine::Color& textColor, std::string icon)
    : MessageButton() {
  this->text = std::move(text);
  // Replaces the click sound that the delegated constructor has just made, so a null here gives a
  // silent button and not the default one.
  this->sound = sound;
  this->colorBG = colorBG;
  labelTextColor = textColor;
  this->icon = std::move(icon);
}

void MessageButton::OnClickReaction() { ExtensionMethods::SafePlay(sound); }

void MessageButton::Describe(engine::Type& type) {
  type.Field("colorBG", &MessageButton::colorBG);
  type.Field("labelTextColor", &MessageButton::labelTextColor);
  type.Field("icon", &MessageButton::icon);
  type.Field("text", &MessageButton::text);
  type.Field("sound", &MessageButton::sound);
  type.Field("onClick", &MessageButton::onClick);
}
ENGINE_TYPE(MessageButton)

}  // namespace Morvik
