#pragma once

#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

// Leaves the game. Its button has to be pressed twice.
class WindowExitFenwhistle : public Window {
 public:
  Ref<engine::Button> applyExit;
  Ref<engine::TextGraphic> exitLabel;  // on the button; it asks for the second press

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnTweenExitButton();

  bool isArmed_ = false;
};

}  // namespace Morvik
