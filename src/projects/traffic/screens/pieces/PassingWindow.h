#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

// Closes when any other page is asked for, except for a warning. Other windows stay open below a page that
// comes with OnlyShow.
class PassingWindow : public Window {
 public:
  void Reaction(Message message, const Params& parameters) override;
};

}  // namespace Morvik
