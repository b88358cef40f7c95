#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

// A loading screen that opens the main page and then, over it, the login.
class WindowToLogin : public Window {
 public:
  void Reaction(Message message, const Params& parameters) override;

 private:
  static Routine OpenLogin();
};

}  // namespace Morvik
