#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

// The player gets the silo.
class WindowSiloReceive : public Window {
 public:
  Ref<engine::Button> btnClose;
  Ref<engine::Button> btnAction;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Action();
};

}  // namespace Morvik
