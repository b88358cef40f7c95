#pragma once

#include "ui/windows/UTWindow.h"

namespace Morvik::Samples {

// The main page of the client without a game.
class WindowHome : public UTWindow {
 public:
  Ref<engine::Button> buttonTip;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void ShowTip();
};

}  // namespace Morvik::Samples
