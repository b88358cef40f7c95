#pragma once

#include "ui/windows/Window.h"

namespace Morvik::CROWD {

// Shades all that lies beside it.
class WindowZShadow : public Window {
 public:
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik::CROWD
