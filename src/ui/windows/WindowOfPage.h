#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

// A window that follows the page alone: neither a request that only shows one window nor the message for
// going back reaches it.
class WindowOfPage : public Window {
 public:
  bool permanent = false;  // stays as it is whatever the page

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
