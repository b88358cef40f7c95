/*
 * Changes stats for a time: SetTarget keeps a copy of them, the routine applies the delta, waits
 * and writes the copy back.
 */
#include "combat/impacts/TimerChanger.h"

#include "data/stats/Settings.h"
#include "engine/objects/Text.h"
#include "engine/scene/Component.h"

namespace Morvik {

TimerChanger::TimerChanger(Settings* delta, float timer) : Impact(delta), timer_(timer) { LogCreation(); }

void TimerChanger::SetTarget(Settings* target) {
  Impact::SetTarget(target);
  // Must be taken before Apply, or the changed stats would be the ones put back.
  baseSettings_ = target ? target->Clone() : nullptr;
}

void TimerChanger::Begin(const Params& parameters) {
  SetTarget(parameters.Get<Settings>());
  // Without a component to run the routine, the delta is never applied.
  if (auto* runner = parameters.Get<engine::Component>()) runner->Start(ApplyForAWhile());
}

Routine TimerChanger::ApplyForAWhile() {
  Apply();
  co_await Seconds(timer_);
  Replace(baseSettings_);
}

std::string TimerChanger::ToString() {
  return engine::Text::Format("{{Timer changer; delta::{0}; timer::{1}}}", DeltaText(), timer_);
}

}  // namespace Morvik
