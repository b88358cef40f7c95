#pragma once

#include <cstdint>
#include <vector>

#include "core/services/IStatic.h"

namespace Morvik {

class VibroPattern;

// Shakes the device, if the player allows it.
class IVibrationSystem : public virtual IStatic {
 public:
  virtual void Vibrate(int64_t milliseconds) = 0;
  // One after another; a new list ends the one before.
  virtual void Vibrate(const std::vector<VibroPattern>& patterns) = 0;
};

}  // namespace Morvik
