#pragma once

#include "projects/skelvane/screens/frame/ClosingThroughView.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
}  // namespace engine

namespace Morvik {

// Asks whether to quit. The window's close button is the choice to stay.
class WindowExitGame : public ClosingThroughView<WindowSkelvane> {
 public:
  Ref<engine::Button> closeGameButton;
  Ref<UTView> viewBtn1, viewBtn2;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void ProcessClose(const Params& parameters) override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;
};

}  // namespace Morvik
