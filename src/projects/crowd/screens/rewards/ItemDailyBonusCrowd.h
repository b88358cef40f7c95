#pragma once

#include "projects/crowd/screens/rewards/ItemRewardCrowd.h"

namespace Morvik {

// A day of the daily bonus. It gets how many were taken, and its reward.
class ItemDailyBonusCrowd : public ItemRewardCrowd {
 public:
  Ref<engine::Image> imageLock;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemDailyBonus; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
