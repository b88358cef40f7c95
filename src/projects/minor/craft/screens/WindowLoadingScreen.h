#pragma once

#include "ui/windows/Window.h"

namespace Morvik::CRAFT {

// Opens the main page when the profile has loaded.
class WindowLoadingScreen : public Window {
 public:
  void Reaction(Message message, const Params& parameters) override;
};

}  // namespace Morvik::CRAFT
