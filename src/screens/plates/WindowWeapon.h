#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace Morvik {

// The page of a shooter's weapons.
class WindowWeapon : public Window {
 public:
  std::string Description() override { return "[WindowWeapon] " + object->name; }
};

}  // namespace Morvik
