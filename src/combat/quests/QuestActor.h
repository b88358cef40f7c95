#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"

namespace Morvik {

class IQuestActor : public virtual engine::Interface {
 public:
  virtual std::vector<std::string>& QuestItems() = 0;
};

// Lists the quest items that a unit carries.
class QuestActor : public BehaviourBase, public virtual IQuestActor {
 public:
  std::vector<std::string> questitems;

  std::vector<std::string>& QuestItems() override { return questitems; }

  static void Describe(engine::Type& type);
};

// Only marks its object.
class QuestInteractor : public engine::Component {};

}  // namespace Morvik
