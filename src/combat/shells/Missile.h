#pragma once

#include "combat/shells/Shell.h"

namespace Morvik {

// Homes in on its target, else on the point at which it was aimed.
class Missile : public Shell {
 public:
  void FixedUpdate() override;
};

}  // namespace Morvik
