/*
 * Sends a bot after a transform, asking its brain at each Process to come closer.
 */
#include "units/bots/actions/FollowAction.h"

#include "engine/objects/Text.h"
#include "engine/scene/SceneObject.h"
#include "units/bots/IAI.h"

namespace Morvik {

// A time of -3 sets infinity_ and stores 10, which then only appears in ToString, since Process
// skips the time check.
FollowAction::FollowAction(engine::Transform* target, IAI* owner, float time, float distance)
    : AIActionBase(owner),
      target_(target),
      infinity_(time < 0),
      time_(infinity_ ? 10 : time),
      distance_(distance) {
  Priority = 1;
}

void FollowAction::Process() {
  AIActionBase::Process();
  // The target is tested first, as it may vanish between two calls.
  if (!target_ || owner->Follow(target_->Position(), distance_) || (!infinity_ && time_ <= Elapsed())) End();
}

std::string FollowAction::ToString() {
  return engine::Text::Format("[Action::{0}; Parameters: Target: {1}, Time: {2}/{3}, Inf: {4} ({5})]",
                              engine::ToText(ActionType()), target_ ? target_->object->name : "NULL", Left(),
                              time_, infinity_, AIActionBase::ToString());
}

}  // namespace Morvik
