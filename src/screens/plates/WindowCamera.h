#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

// What lies over the camera's picture. ShowWindowRequest [bool] switches it without a change of the page.
class WindowCamera : public Window {
 public:
  void Reaction(Message message, const Params& parameters) override;
};

}  // namespace Morvik
