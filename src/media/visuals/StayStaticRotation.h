#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// Turns its object to one fixed direction in the world, after whoever has switched it on has placed it.
class StayStaticRotation : public BehaviourBase {
 protected:
  void WhenEnabled() override { Start(Turn()); }

 private:
  Routine Turn();
};

}  // namespace Morvik
