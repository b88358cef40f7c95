/*
 * Carries the header, text, icon, button caption and display time of one notice as a single engine
 * object. The setters overwrite single fields later, without checking or translating what they
 * get.
 */
#pragma once

#include <string>
#include <utility>

#include "engine/objects/Object.h"

namespace Morvik {

// What the shop of a shooter sends with Warning when it has something new.
class WarningMsg : public engine::Object {
 public:
  // The strings come by value and are moved in, so a temporary isn't copied again. The icon is
  // passed before the button's text but stored after it, as the initializers follow the order of
  // the fields.
  WarningMsg(std::string header, std::string message, std::string icon, float showTime,
             std::string buttonMessage)
      : header_(std::move(header)),
        message_(std::move(message)),
        buttonMessage_(std::move(buttonMessage)),
        icon_(std::move(icon)),
        showTime_(showTime) {}

  const std::string& Header() const { return header_; }
  void SetHeader(const std::string& text) { header_ = text; }
  const std::string& Message() const { return message_; }
  void SetMessage(const std::string& text) { message_ = text; }
  const std::string& ButtonMessage() const { return buttonMessage_; }
  void SetButtonMessage(const std::string& text) { buttonMessage_ = text; }
  const std::string& Icon() const { return icon_; }
  void SetIcon(const std::string& path) { icon_ = path; }
  // In seconds.
  float ShowTime() const { return showTime_; }
  void SetShowTime(float seconds) { showTime_ = seconds; }

 private:
  std::string header_;
  std::string message_;
  std::string buttonMessage_;
  std::string icon_;
  // The constructor overwrites this 2 with its argument, so a caller has to state the time.
  float showTime_ = 2;
};

}  // namespace Morvik
