#pragma once

#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik::UI::RESQUE {

// A won level: how many animals came home, and how many of them set out again.
class WindowResultRescue : public Window {
 public:
  Ref<engine::TextGraphic> textHerd;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik::UI::RESQUE
