/*
 * Resets the counters of a repeating press and lists the settings that content can give.
 */
#include "ui/views/UTHoldMode.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace RUDevuz {

void UTHoldMode::Activate() {
  // With `curStep` at 0, clickPermission allows a click even when `ignoreNextClick` is set.
  curPhase = curStep = 0;
  incrementTime = 0;
  threshold = baseThreshold;
  intervalSteps = increment = 1;
  lastTime = engine::Client::Current().clock.Now();
}

// The running counters are left out.
void UTHoldMode::Describe(engine::Type& type) {
  type.Field("ignoreNextClick", &UTHoldMode::ignoreNextClick);
  type.Field("firstThreshold", &UTHoldMode::firstThreshold);
  type.Field("baseThreshold", &UTHoldMode::baseThreshold);
  type.Field("acceleration", &UTHoldMode::acceleration);
  type.Field("enabled", &UTHoldMode::enabled);
}

}  // namespace RUDevuz
