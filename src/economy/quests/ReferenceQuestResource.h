#pragma once

#include "data/references/ReferenceGetter.h"
#include "economy/quests/ReferenceQuest.h"

namespace Morvik {

// Have so much of a resource. It goes by the resource itself, not by the quest's amount, and has no period.
class ReferenceQuestResource : public ReferenceQuest {
 public:
  ReferenceGetter resource{ReferenceType::Resources, ""};

  // 0 without the record.
  double ResourceValue();

  std::string QuestType() override { return "quest.resource"; }
  void Init(IPayer* payer) override;
  void GetReward(IPayer* payer) override;

  static void Describe(engine::Type& type);

 protected:
  bool IsReached(ReferenceQuestGrade* grade) override;
};

// One whose target a game draws from a range.
class ReferenceQuestResourceRandomized : public ReferenceQuestResource {
 public:
  int64_t minValue = 0;
  int64_t maxValue = 0;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
