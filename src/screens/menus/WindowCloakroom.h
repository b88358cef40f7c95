/*
 * Declares a window that can be closed by a call without arguments, which goes through the usual
 * Show.
 */
#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace Morvik {

// The page of the wardrobe.
class WindowCloakroom : public Window {
 public:
  std::string Description() override { return "[WindowCloakroom] " + object->name; }
  void CloseWindow() { Show(false); }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
