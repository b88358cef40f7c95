#pragma once

#include "core/services/OptionalServices.h"
#include "economy/tutorials/ITutorial.h"

namespace Morvik {

// Whether the game has a tutorial that still leads the player.
inline bool IsTutorialRunning() {
  ITutorial* tutorial = OptionalServices::Tutorial();
  return tutorial && !tutorial->IsComplete();
}

}  // namespace Morvik
