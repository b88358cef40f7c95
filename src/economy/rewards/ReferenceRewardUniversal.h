#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "economy/prices/ReferencePrice.h"
#include "economy/rewards/RRUType.h"

namespace Morvik {

// A reward in any of the player's records, each of which knows what it means to be granted. It may also name
// another reward.
class ReferenceRewardUniversal : public ReferencePrice {
 public:
  RRUType rewardType = RRUType::Addition;

  using ReferencePrice::ReferencePrice;

  RRUType RewardType() const { return rewardType; }

  std::string PriceType() override { return "reward.universal"; }
  // What is added: for a multiplication by 2, as much as the player has.
  double GetAmount(IPayer* payer, int64_t count) override;
  // Grants it, and doesn't call back.
  void Do(IPayer* payer, const engine::Event<bool>& callback, int64_t count) override;
  ReferenceRewardUniversal* Clone() override { return New<ReferenceRewardUniversal>(Serialize()); }

  static void Describe(engine::Type& type);

 protected:
  // Grants it so many times, if the result is true.
  void PayTimes(IPayer* payer, bool result, int32_t count);
};

class ReferenceRewardsUniversal
    : public ReferenceCollectionOf<ReferenceRewardUniversal, ReferenceType::Rewards> {
 public:
  // Grants one after another, up to the first whose chance fails.
  bool Pay(IPayer* payer);
};

}  // namespace Morvik
