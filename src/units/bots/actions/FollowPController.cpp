/*
 * Sends a bot after another unit, measuring the time with the rounded Left().
 */
#include "units/bots/actions/FollowPController.h"

#include "engine/scene/Transform.h"
#include "units/bots/IAI.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

FollowPController::FollowPController(IUnitController* target, IAI* owner, float time)
    : AIActionBase(owner), target_(target), time_(time) {}

void FollowPController::Process() {
  AIActionBase::Process();
  // Because of the rounding, a time of 5 is already over at 4.996 seconds, which Left() gives as
  // 5.
  if (!target_ || owner->Follow(target_->Transform()->Position(), 1) || (time_ >= 0 && Left() >= time_))
    End();
}

std::string FollowPController::ToString() {
  return "{Action::Follow; Target::" + (target_ ? target_->Name() : "NULL") + "}";
}

}  // namespace Morvik
