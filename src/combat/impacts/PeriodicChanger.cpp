/*
 * Applies the delta over and over in a routine that runs on the component from the parameters;
 * without one, only the target is set.
 */
#include "combat/impacts/PeriodicChanger.h"

#include "data/stats/Settings.h"
#include "engine/objects/Text.h"
#include "engine/scene/Component.h"

namespace Morvik {

PeriodicChanger::PeriodicChanger(Settings* delta, float timer, int32_t count)
    : Impact(delta), timer_(timer), count_(count) {
  LogCreation();
}

void PeriodicChanger::Begin(const Params& parameters) {
  SetTarget(parameters.Get<Settings>());
  if (auto* runner = parameters.Get<engine::Component>()) runner->Start(Repeat());
}

Routine PeriodicChanger::Repeat() {
  // With count 3 and timer 1 it applies at 0, 1 and 2 seconds and ends at 3. The count is used up
  // in the object itself, so a second Begin after that applies nothing.
  while (count_ > 0 || count_ == endless) {
    if (count_ > 0) count_--;
    Apply();
    co_await Seconds(timer_);
  }
  End();
}

std::string PeriodicChanger::ToString() {
  return engine::Text::Format("{{Periodic changer; delta::{0}; timer::{1}; count::{2}}}", DeltaText(), timer_,
                              count_);
}

}  // namespace Morvik
