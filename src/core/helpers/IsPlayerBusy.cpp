/*
 * Compares the time since the last touch and the time already waited with two limits.
 */
#include "core/helpers/IsPlayerBusy.h"

#include "engine/device/Input.h"
#include "engine/scene/Client.h"

namespace Morvik {

bool IsPlayerBusy(float start) {
  constexpr float breath = 2, patience = 8;
  engine::Client& client = engine::Client::Current();
  const float untouched = client.Of<engine::Input>().Untouched();
  // Untouched for 1 s, it is busy after 7 s of waiting but not after 8; an untouched time of 0 is
  // busy however long the wait.
  return untouched == 0 || (untouched < breath && client.clock.Now() - start < patience);
}

}  // namespace Morvik
