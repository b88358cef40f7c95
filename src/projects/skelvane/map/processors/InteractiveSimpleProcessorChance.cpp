/*
 * Registers a timed escape as the object whose chance depends on mini-games, and finishes it when
 * the countdown ends. The chance is stored, announced and logged, but takes no part in the result.
 * Completion tells the pre-complete listeners first and then goes through Result.
 */
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorChance.h"

#include "combat/interaction/IActor.h"
#include "core/debug/DebugTools.h"
#include "engine/objects/Type.h"
#include "projects/skelvane/map/processors/IActionDispatcher.h"

namespace Morvik {

void InteractiveSimpleProcessorChance::WhenStarted() {
  InteractiveSimpleProcessorTimer::WhenStarted();
  if (IActionDispatcher* registry = ActionDispatcher()) registry->AddDependentObject(this);
}

// The value is stored even with chanceEnabled off; that flag only silences the event.
void InteractiveSimpleProcessorChance::SetChance(float value) {
  chance = value;
  if (chanceEnabled) ChanceChanged(value);
}

void InteractiveSimpleProcessorChance::TimerComplete(bool) {
  // Copied before the coroutines are cleared, so both events get the same list of actors.
  const std::vector<Ref<IActor>> escapees = actors;
  ClearCoroutines();
  DebugTools::Log(this, DebugSubject::DEV2, "InteractiveSimpleProcessorChance TimerComplete chance {0}",
                  chance);
  onPreComplete_(escapees);
  Result(escapees, true);
}

void InteractiveSimpleProcessorChance::Result(const std::vector<Ref<IActor>>& escapees, bool win) {
  OnUpdate()(0);
  DebugTools::Log(this, DebugSubject::DEV2, "Chance processor result {0}", win);
  (win ? onComplete : onFail)(escapees);
}

void InteractiveSimpleProcessorChance::Describe(engine::Type& type) {
  type.Field("chanceEnabled", &InteractiveSimpleProcessorChance::chanceEnabled);
  type.Field("type", &InteractiveSimpleProcessorChance::type);
  type.Field("chance", &InteractiveSimpleProcessorChance::chance);
}
ENGINE_TYPE(InteractiveSimpleProcessorChance)

}  // namespace Morvik
