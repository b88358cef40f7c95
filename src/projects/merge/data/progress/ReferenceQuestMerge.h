#pragma once

#include "economy/quests/ReferenceQuest.h"

namespace Morvik {

class DataUnitsMerge;

// Merge so many units, of whatever kind.
class ReferenceQuestMerge : public ReferenceQuest {
 public:
  std::string Name() override { return NameWithTarget(); }
  std::string QuestType() override { return "quest.merge"; }
  void Init(IPayer* payer) override;

 private:
  void OnMerge();

  Link<DataUnitsMerge> dataUnits_;
};

}  // namespace Morvik
