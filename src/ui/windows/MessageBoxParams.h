#pragma once

#include <string>
#include <vector>

#include "ui/windows/MessageButton.h"

namespace Morvik {

class IPrice;
class ReferenceRewardUniversal;

// What an alert, a warning or the reward page shows. The window keeps it and never copies it.
class MessageBoxParams : public engine::Object {
 public:
  // Seconds until an alert or a warning closes by itself; with 0 or less it stays.
  float showTime = 5;
  // Text keys, and a resource path.
  std::string title = "message.compensation.title";
  std::string message = "message.compensation.message";
  std::string messageIcon;
  // An alert shows two of them, the others one.
  std::vector<Ref<MessageButton>> buttons;
  // These four are for the reward page.
  std::vector<Ref<ReferenceRewardUniversal>> rewards;
  OnVoidEvent onCloseEvent;
  Ref<SoundGetter> soundOpen;
  Ref<SoundGetter> soundClose;

  MessageBoxParams();
  // With a silent, colourless button for each text key.
  MessageBoxParams(std::string title, std::string message, std::string icon,
                   const std::vector<std::string>& buttons, OnVoidEvent closeEvent = {},
                   SoundGetter* soundOpen = nullptr, SoundGetter* soundClose = nullptr, float showTime = 5);

  float ShowTime() const { return showTime; }
  void SetShowTime(float seconds) { showTime = seconds; }
  const std::string& Title() const { return title; }
  const std::string& Message() const { return message; }
  const std::string& MessageIcon() const { return messageIcon; }
  std::vector<Ref<MessageButton>>& Buttons() { return buttons; }
  std::vector<Ref<IPrice>> Rewards() const;
  OnVoidEvent& OnCloseEvent() { return onCloseEvent; }
  SoundGetter* SoundOpen() const { return soundOpen; }
  SoundGetter* SoundClose() const { return soundClose; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
