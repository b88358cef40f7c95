#pragma once

#include <cstdint>
#include <string>

#include "ui/windows/UTWindow.h"

namespace engine {
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Counts the seconds before a start. A game shows it and sets it going:
//
//   window->Start(window->StartCountdown(window->time), &window->countdownPlay);
class WindowCountDown : public UTWindow {
 public:
  float time = 5;                             // the first number
  std::string stringOnstart = "label_start";  // the key of what follows the last one, for half a second
  Message messageOnTimeout = Message::Start;  // sent then, with the next two
  Page pageOnTimeout = Page::None;
  std::string stringOnTimeout;
  Ref<engine::TextGraphic> textCounter;
  Ref<UTView> viewCounter;  // left to content
  Routine countdownPlay;

  // One number a second, for so many seconds.
  Routine StartCountdown(float length);
  void TimerTick(int32_t i);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
