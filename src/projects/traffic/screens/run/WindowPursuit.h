#pragma once

#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

// A page of the pursuit: the run itself, or how it ended. Whoever leaves it is back at the start.
class WindowPursuit : public Window {
 public:
  Ref<engine::TextGraphic> title;   // whether he has won
  Ref<engine::TextGraphic> wrecks;  // how much of the hunt is over, in percent
  Ref<engine::TextGraphic> tip;     // for who has lost
  Ref<engine::Button> againButton;  // drives off at once

  void Close(float timeout = -1, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void OnAgainClick();
};

}  // namespace Morvik
