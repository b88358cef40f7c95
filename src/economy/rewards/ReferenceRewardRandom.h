#pragma once

#include "economy/rewards/ReferenceRewardUniversal.h"

namespace Morvik {

// A reward with a chance and a range. Each check and each amount is a new draw: to show what is granted, take
// its RewardResult and pay that.
class ReferenceRewardRandom : public ReferenceRewardUniversal {
 public:
  // From 0 to 1; in a weighted table also its weight.
  float probability = 1;
  double minAmount = 0;
  double maxAmount = 10;
  // How often RewardResult draws.
  int64_t count = 1;

  using ReferenceRewardUniversal::ReferenceRewardUniversal;

  float Probability() const { return probability; }
  void SetProbability(float value) { probability = value; }
  double MinAmount() const { return minAmount; }
  void SetMinAmount(double value) { minAmount = value; }
  double MaxAmount() const { return maxAmount; }
  void SetMaxAmount(double value) { maxAmount = value; }

  std::string PriceType() override { return "reward.random"; }
  bool Check(IPayer* payer, int64_t units) override;
  double GetAmount(IPayer* payer, int64_t units) override;
  // "5-10"
  std::string GetAmountString(IPayer* payer) override;
  std::vector<Ref<IPrice>> RewardResult(IPayer* payer, const engine::Event<bool>& callback,
                                        int64_t units) override;
  ReferenceRewardRandom* Clone() override { return New<ReferenceRewardRandom>(Serialize()); }

  static void Describe(engine::Type& type);
};

// A loot table. It only rolls: the caller grants what comes out.
class ReferenceRewardsRandom : public ReferenceCollectionOf<ReferenceRewardRandom, ReferenceType::Rewards> {
 public:
  // One row is picked by its probability; otherwise each row has its chance.
  bool weight = false;

  bool Weight() const { return weight; }
  std::vector<Ref<IPrice>> Pay(IPayer* payer);
  // The place of a row picked by weight; -1 for none.
  int32_t PaySimple(IPayer* payer);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
