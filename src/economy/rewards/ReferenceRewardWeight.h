#pragma once

#include "economy/rewards/ReferenceRewardUniversal.h"

namespace Morvik {

// One field of a wheel of fortune.
class ReferenceRewardWeight : public ReferenceRewardUniversal {
 public:
  int64_t weight = 1;
  // A text key, shown in place of the amount.
  std::string text;

  using ReferenceRewardUniversal::ReferenceRewardUniversal;

  int64_t Weight() const { return weight; }
  std::string GetAmountString(IPayer* payer) override;

  static void Describe(engine::Type& type);
};

// The wheel.
class ReferenceRewardsWeight : public ReferenceCollectionOf<ReferenceRewardWeight, ReferenceType::Rewards> {
 public:
  std::vector<Ref<IPrice>> Rewards() const { return {items.begin(), items.end()}; }
  // Picked by weight, and not granted yet. None for an empty wheel.
  ReferenceRewardWeight* GetOne();
};

}  // namespace Morvik
