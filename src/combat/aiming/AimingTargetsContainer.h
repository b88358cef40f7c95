/*
 * Keeps the list that the aim assist walks through and hands it out by reference, so a caller sees
 * later changes and has to skip entries that have become none.
 */
#pragma once

#include <vector>

#include "combat/aiming/IAimer.h"
#include "core/services/StaticBehaviour.h"

namespace Morvik {

class IAimingTarget;

class AimingTargetsContainer : public StaticBehaviour, public virtual IAimer {
 public:
  Morvik::StaticType StaticType() override { return StaticType::AutoAimerContainer; }

  std::vector<Ref<IAimingTarget>>& Targets() override { return targets_; }
  // One that is added twice is listed twice.
  void AddTarget(IAimingTarget* target) override;
  void RemoveTarget(IAimingTarget* target) override;

 private:
  std::vector<Ref<IAimingTarget>> targets_;
};

}  // namespace Morvik
