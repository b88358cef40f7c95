#pragma once

#include "engine/scene/Routine.h"

namespace Morvik {

class IUnitController;

// The unit that camera and controls follow. A map's objects start long before there is one.
class LocalUnit {
 public:
  // None without a game manager too.
  static IUnitController* Current();
  // Ends at the first end of a frame at which there is one.
  static Routine Arrival();
};

}  // namespace Morvik
