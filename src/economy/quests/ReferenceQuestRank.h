/*
 * A quest whose amount is the level that the player's experience gives.
 */
#pragma once

#include "economy/quests/ReferenceQuest.h"

namespace Morvik {

// Reach a rank.
class ReferenceQuestRank : public ReferenceQuest {
 public:
  std::string QuestType() override { return "quest.rank"; }
  void Init(IPayer* payer) override;
  void Check() override;
};

}  // namespace Morvik
