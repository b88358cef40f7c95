/*
 * Finds the followed unit through the game manager, asking anew at each call.
 */
#include "combat/interaction/LocalUnit.h"

#include "core/services/OptionalServices.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

IUnitController* LocalUnit::Current() {
  IGameManager* game = OptionalServices::GameManager();
  return game ? game->Current() : nullptr;
}

Routine LocalUnit::Arrival() {
  // Waits before testing, so it never finishes immediately.
  do {
    co_await FrameEnd();
  } while (!Current());
}

}  // namespace Morvik
