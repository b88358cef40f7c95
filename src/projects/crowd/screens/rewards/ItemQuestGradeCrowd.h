#pragma once

#include <vector>

#include "projects/crowd/screens/rewards/ItemRewardCrowd.h"

namespace Morvik {

class DataQuest;
class ReferenceQuestGrade;

// A step of a quest and its reward. It gets the quest and the step; without them it only refreshes.
class ItemQuestGradeCrowd : public ItemRewardCrowd {
 public:
  // Rewards of these kinds are shown as pictures.
  std::vector<ReferenceType> fullImageType = {ReferenceType::Units, ReferenceType::Effects};

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemRewardQuest; }

  static void Describe(engine::Type& type);

 private:
  Link<DataQuest> dataQuest_;
  Ref<ReferenceQuestGrade> grade_;
};

}  // namespace Morvik
