#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

// The map of the world, from which the search for a match begins.
class WindowGlobalMap : public Window {
 public:
  Ref<engine::Button> startBattleButton;  // locked from then on

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
