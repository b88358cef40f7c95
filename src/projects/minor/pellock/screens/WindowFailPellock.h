#pragma once

#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik::UI::PELLOCK {

// After a crash: it says who has hit the cars.
class WindowFailPellock : public Window {
 public:
  Ref<engine::TextGraphic> textAccident;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik::UI::PELLOCK
