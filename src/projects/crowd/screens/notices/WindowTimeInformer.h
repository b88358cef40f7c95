#pragma once

#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik::CROWD {

// A short text in its own colour, with a sound: the last seconds of a match, a bonus that was picked up. A
// new one takes the place of the one on show; a request without a text is for another window of the page.
class WindowTimeInformer : public Window {
 public:
  Ref<engine::TextGraphic> informerText;
  int32_t showTimeByDefault = 2;  // seconds

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik::CROWD
