#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace Morvik {

// The main menu of a shooter. Its buttons send messages that change the page; only leaving the game is its
// own business, and asks first.
class WindowMainMenu : public Window {
 public:
  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "[WindowMainMenu] " + object->name; }

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
