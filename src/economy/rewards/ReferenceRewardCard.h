#pragma once

#include "economy/rewards/ReferenceRewardRandom.h"

namespace Morvik {

// A card with a loot table behind it. A reward that names the card stands for one roll of that.
class ReferenceRewardCard : public ReferencePrice {
 public:
  Ref<ReferenceRewardsRandom> rewards = New<ReferenceRewardsRandom>();
  int64_t count = 1;

  using ReferencePrice::ReferencePrice;

  std::string PriceType() override { return "price.card"; }
  std::vector<Ref<IPrice>> RewardResult(IPayer* payer, const engine::Event<bool>&, int64_t) override {
    return rewards->Pay(payer);
  }
  // An empty card.
  ReferenceRewardCard* Clone() override { return New<ReferenceRewardCard>(); }

  static void Describe(engine::Type& type);
};

class ReferenceRewardCards : public ReferenceCollectionOf<ReferenceRewardCard, ReferenceType::Cards> {};

}  // namespace Morvik
