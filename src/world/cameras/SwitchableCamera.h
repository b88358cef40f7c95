#pragma once

#include <string>

#include "world/cameras/ICamera.h"

namespace Morvik {

// For a component that is a camera of the switcher, beside its base. Without a switcher it does nothing.
class SwitchableCamera : public virtual ICamera {
 public:
  // That of its scene object.
  std::string Name() override;
  void RegisterInSwitcher() override;
  void UnRegisterInSwitcher() override;
};

}  // namespace Morvik
