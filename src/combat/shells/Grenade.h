#pragma once

#include "combat/shells/Shell.h"

namespace Morvik {

// Steers for the points of its trajectory in turn, and flies straight on after the last.
class Grenade : public Shell {
 public:
  void FixedUpdate() override;

 private:
  size_t currentPoint_ = 1;  // the first is the muzzle
};

}  // namespace Morvik
