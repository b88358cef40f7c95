/*
 * Gathers what a message box shows and plays: texts, icon, buttons, rewards, sounds and a closing
 * event. Both constructors end in the longer one, so a new object starts with the same single loot
 * box reward, whatever its texts are.
 */
#include "ui/windows/MessageBoxParams.h"

#include "economy/rewards/ReferenceRewardUniversal.h"

namespace Morvik {

// The texts are keys for a compensation message with one button and no icon.
MessageBoxParams::MessageBoxParams()
    : MessageBoxParams("message.compensation.title", "message.compensation.message", "",
                       {"message.compensation.button"}) {}

MessageBoxParams::MessageBoxParams(std::string title, std::string message, std::string icon,
                                   const std::vector<std::string>& buttons, OnVoidEvent closeEvent,
                                   SoundGetter* soundOpen, SoundGetter* soundClose, float showTime)
    : showTime(showTime),
      title(std::move(title)),
      message(std::move(message)),
      messageIcon(std::move(icon)),
      rewards{New<ReferenceRewardUniversal>(ReferenceType::LootBoxes, "lootboxes.3", 6)},
      onCloseEvent(std::move(closeEvent)),
      soundOpen(soundOpen),
      soundClose(soundClose) {
  const engine::Color clear{0, 0, 0, 0};
  // The parameter hides the member of the same name, hence this->. Each button gets its text, two
  // colours with alpha 0 and no more.
  for (const std::string& text : buttons)
    this->buttons.push_back(New<MessageButton>(text, nullptr, clear, clear, ""));
}

// Builds a new list of the base type, so adding to or removing from it leaves rewards as it was.
std::vector<Ref<IPrice>> MessageBoxParams::Rewards() const { return {rewards.begin(), rewards.end()}; }

void MessageBoxParams::Describe(engine::Type& type) {
  type.Field("showTime", &MessageBoxParams::showTime);
  type.Field("title", &MessageBoxParams::title);
  type.Field("message", &MessageBoxParams::message);
  type.Field("messageIcon", &MessageBoxParams::messageIcon);
  type.Field("buttons", &MessageBoxParams::buttons);
  type.Field("rewards", &MessageBoxParams::rewards);
  type.Field("onCloseEvent", &MessageBoxParams::onCloseEvent);
  type.Field("soundOpen", &MessageBoxParams::soundOpen);
  type.Field("soundClose", &MessageBoxParams::soundClose);
}
ENGINE_TYPE(MessageBoxParams)

}  // namespace Morvik
