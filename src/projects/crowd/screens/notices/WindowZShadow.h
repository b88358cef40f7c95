#pragma once

#include "ui/windows/Window.h"

namespace Morvik::CROWD {

// Shades all that lies beside it.
class WindowZShadow : public Window {
 protected:
  void WhenStarted() override;
};

}  // namespace Morvik::CROWD
