#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

// Base of what pops up during a run and goes by itself. InformerShow with one of its pages shows it afresh,
// and changes no page.
class PanelNotice : public Window {
 public:
  void Reaction(Message message, const Params& parameters) override;

 protected:
  // How long the device shakes for it; 0: not at all.
  virtual int64_t Vibration() { return 0; }
};

}  // namespace Morvik
