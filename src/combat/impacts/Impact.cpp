/*
 * Holds the steps that the impacts share: Begin takes the target from the parameters, applies the
 * delta to it and ends. Impacts that take time override Begin and call Apply from a routine.
 */
#include "combat/impacts/Impact.h"

#include "data/stats/Settings.h"
#include "engine/objects/Log.h"

namespace Morvik {

Impact::Impact(Settings* delta) : delta_(delta) {}

void Impact::Replace(Settings* value) {
  if (target_ && value) target_->Replace(value);
}

void Impact::Apply() {
  // Without a target or a delta this does nothing.
  if (target_ && delta_) target_->AdditionByPercent(delta_);
}

void Impact::SetTarget(Settings* target) { target_ = target; }

void Impact::Begin(const Params& parameters) {
  SetTarget(parameters.Get<Settings>());
  Apply();
  End();
}

std::string Impact::DeltaText() const { return delta_ ? delta_->ToString() : ""; }

void Impact::LogCreation() { engine::Log::Info("Created impact: [" + ToString() + "]"); }

}  // namespace Morvik
