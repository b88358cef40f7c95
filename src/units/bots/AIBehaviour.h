#pragma once

#include <vector>

#include "engine/objects/Map.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"
#include "units/bots/AIAction.h"
#include "units/bots/AIBehaviourName.h"

namespace Morvik {

class AIActionBase;

// The actions that wait under one name, in their order.
class AIBehaviour : public engine::Object {
 public:
  explicit AIBehaviour(AIBehaviourName status) : status_(status) {}

  const std::vector<Ref<AIActionBase>>& Actions() const { return actions_; }
  // The first one, or none.
  AIActionBase* PriorityAction() const { return actions_.empty() ? nullptr : actions_.front().Get(); }
  // At the end; the one of its kind that was added before leaves. `stopCurrent` marks the first as ended.
  void AddAction(AIActionBase* action, bool stopCurrent);
  // At the end. It neither displaces another one nor is displaced.
  void AppendAction(AIActionBase* action);
  // From then on no waiting one of its kind is displaced.
  void RemoveAction(AIActionBase* action);
  void ClearActions();
  std::string ToString() override;

 private:
  AIBehaviourName status_;
  std::vector<Ref<AIActionBase>> actions_;
  engine::Map<AIAction, Link<AIActionBase>> actionsDict_;
};

}  // namespace Morvik
