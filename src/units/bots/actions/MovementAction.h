/*
 * Keeps the destination and stop distance of a walk, which the brain is given anew at each
 * Process.
 */
#pragma once

#include "engine/maths/Vector3.h"
#include "units/bots/actions/AIActionBase.h"

namespace Morvik {

// Walks until it is near a point.
class MovementAction : public AIActionBase {
 public:
  MovementAction(const engine::Vector3& point, float stopDistance, IAI* owner)
      : AIActionBase(owner), point_(point), stopDistance_(stopDistance) {}

  AIAction ActionType() override { return AIAction::Movement; }
  void Process() override;
  std::string ToString() override;

 private:
  // A copy, so the goal stays put if its source moves.
  engine::Vector3 point_;
  float stopDistance_;
};

}  // namespace Morvik
