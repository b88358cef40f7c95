#pragma once

#include "core/services/IStatic.h"

namespace Morvik {

class IConsole : public virtual IStatic {
 public:
  // Flipped by the command Debug.
  virtual bool DebugOn() = 0;
};

}  // namespace Morvik
