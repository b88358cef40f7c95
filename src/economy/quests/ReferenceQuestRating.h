#pragma once

#include "economy/quests/ReferenceQuest.h"

namespace Morvik {

// Climb a leaderboard: the amount is the player's place, from 1. Each change of the leaderboard passes one
// grade at most, without a reward; the last grade completes the quest.
class ReferenceQuestRating : public ReferenceQuest {
 public:
  std::string topId = "tops.earnings";

  std::string Name() override { return NameWithTarget(); }
  std::string QuestType() override { return "quest.rating"; }
  void Init(IPayer* payer) override;
  void Check() override;

  static void Describe(engine::Type& type);

 private:
  Morvik::Data* Top();

  Link<Morvik::Data> dataTop_;
};

}  // namespace Morvik
