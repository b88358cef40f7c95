/*
 * Has a bot use an object, asking its brain at each Process until that reports true or the time is
 * over.
 */
#include "units/bots/actions/UseAction.h"

#include "combat/interaction/IInteractive.h"
#include "engine/objects/Text.h"
#include "units/bots/IAI.h"

namespace Morvik {

UseAction::UseAction(float time, IAI* owner, IInteractive* interactive)
    : AIActionBase(owner), time_(time), interactive_(interactive) {}

void UseAction::Process() {
  AIActionBase::Process();
  // The time comes first: with 0 or less the action ends without using the object at all.
  if (Left() >= time_ || owner->Use(interactive_)) End();
}

std::string UseAction::ToString() {
  return engine::Text::Format("[Action::{0}, Time: {1}/{2}, Target: {3} ({4})", engine::ToText(ActionType()),
                              Left(), time_, interactive_ ? interactive_->Name() : "NULL",
                              AIActionBase::ToString());
}

}  // namespace Morvik
