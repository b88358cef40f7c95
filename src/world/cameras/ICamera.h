#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace Morvik {

// One of the cameras between which the player can switch.
class ICamera : public virtual engine::Interface {
 public:
  virtual std::string Name() = 0;
  virtual bool IsMain() = 0;
  virtual void RegisterInSwitcher() = 0;
  virtual void UnRegisterInSwitcher() = 0;
  virtual void Activate(bool on) = 0;
};

}  // namespace Morvik
