#pragma once

#include "economy/quests/ReferenceQuest.h"

namespace Morvik {

// Reach a rank. It hears of new experience before the rank service does, and so sees a new rank one change
// later.
class ReferenceQuestRank : public ReferenceQuest {
 public:
  std::string QuestType() override { return "quest.rank"; }
  void Init(IPayer* payer) override;
  void Check() override;
};

}  // namespace Morvik
