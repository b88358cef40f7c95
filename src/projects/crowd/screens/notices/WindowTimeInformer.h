#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik::CROWD {

// A short text in its own colour, with a sound: the last seconds of a match, a bonus that was picked up. A
// new one takes the place of the one on show, but two things that were picked up at once are told together. A
// request without a text is for another window of the page.
class WindowTimeInformer : public Window {
 public:
  Ref<engine::TextGraphic> informerText;
  int32_t showTimeByDefault = 2;  // seconds

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  std::string pickup_;  // what the latest one was, and when
  float pickedAt_ = 0;
};

}  // namespace Morvik::CROWD
