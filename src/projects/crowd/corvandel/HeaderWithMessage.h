#pragma once

#include <string>

#include "ui/windows/UTWindow.h"

namespace engine {
class TextGraphic;
}

namespace Morvik::UI::CORVANDEL {

// Base of the headers that stay over the pages: a line in them shows short messages.
class HeaderWithMessage : public UTWindow {
 public:
  Ref<engine::Rectangle> messagePlace;
  Ref<engine::TextGraphic> messageText;
  float defaultShowTime = 2;  // seconds

  // In place of the one on show; without a time, for the usual one.
  void ShowMessage(const std::string& text, float seconds);
  void ClearMessage();
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 private:
  Routine MessageTimeShow(float seconds);

  Routine messagePlay_;
};

}  // namespace Morvik::UI::CORVANDEL
