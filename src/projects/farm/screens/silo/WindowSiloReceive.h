#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

// The player gets the silo, however he closes it.
class WindowSiloReceive : public Window {
 public:
  Ref<engine::Button> btnClose;
  Ref<engine::Button> btnAction;

  void Close(float timeout = -1, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Take() { Close(); }
};

}  // namespace Morvik
