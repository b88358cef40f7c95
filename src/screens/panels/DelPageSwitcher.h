#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace Morvik {

// A window that comes with the page Base and stays, whatever the page, until the player sets out for a
// battle.
class DelPageSwitcher : public Window {
 public:
  void Reaction(Message message, const Params& parameters) override;
  std::string Description() override { return "[DelPageSwitcher] " + object->name; }

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
