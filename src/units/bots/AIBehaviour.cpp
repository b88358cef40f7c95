/*
 * Keeps the waiting actions in a queue, and beside it a map from each kind to the one AddAction
 * added last, which is how it finds the one to displace.
 */
#include "units/bots/AIBehaviour.h"

#include "units/bots/actions/AIActionBase.h"

namespace Morvik {

void AIBehaviour::AddAction(AIActionBase* action, bool stopCurrent) {
  if (Link<AIActionBase>* older = actionsDict_.find(action->ActionType())) RemoveAction(*older);
  // The displaced one has already left. With Patrol and Use waiting, a new Patrol marks Use as
  // ended and queues behind it.
  if (stopCurrent && !actions_.empty()) actions_.front()->Ended = true;
  AppendAction(action);
  actionsDict_.set(action->ActionType(), action);
}

void AIBehaviour::AppendAction(AIActionBase* action) { actions_.push_back(action); }

void AIBehaviour::RemoveAction(AIActionBase* action) {
  std::erase(actions_, action);
  actionsDict_.erase(action->ActionType());
}

void AIBehaviour::ClearActions() {
  actions_.clear();
  actionsDict_.clear();
}

std::string AIBehaviour::ToString() {
  return "{Behavior for " + engine::ToText(status_) + ", Actions: " + std::to_string(actions_.size()) + "}";
}

}  // namespace Morvik
