/*
 * Walks a bot to a fixed point.
 */
#include "units/bots/actions/MovementAction.h"

#include "engine/objects/Value.h"
#include "units/bots/IAI.h"

namespace Morvik {

void MovementAction::Process() {
  AIActionBase::Process();
  // There is no time limit: it goes on until the brain reports true.
  if (owner->MoveToPoint(point_, stopDistance_)) End();
}

std::string MovementAction::ToString() {
  return "{Action::Movement; Point::" + Value(point_).ToText() +
         "; Distance::" + Value(stopDistance_).ToText() + "}";
}

}  // namespace Morvik
