#pragma once

#include <memory>

#include "data/statistics/ParameterValue.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/rewards/ReferenceRewardUniversal.h"

namespace Morvik {

// The reward for a match, computed from one player's stats. Result windows give these to a clone.
class ReferenceRewardStats : public ReferenceRewardUniversal {
 public:
  using Counts = engine::Map<std::string, double>;

  // What each stat adds; and by which share of that sum each one raises it.
  std::vector<ParameterValue> additiveParameters;
  std::vector<ParameterValue> multiplyParameters;
  // The advert for which it is granted several times.
  Ref<ReferencePriceAds> priceAds = New<ReferencePriceAds>();

  using ReferenceRewardUniversal::ReferenceRewardUniversal;

  // By the ids of the stats; none until they are given.
  Counts* Stats() const { return stats_.get(); }
  void SetDictionary(Counts stats) { stats_ = std::make_shared<Counts>(std::move(stats)); }
  void AddMultiplyParameter(ParameterValue parameter) { multiplyParameters.push_back(std::move(parameter)); }

  // Grants it once; always true, and nobody is called back.
  bool Get(IPayer* payer, const engine::Event<bool>& callback);
  // Only shows the advert. The callback then grants with OnPayComplete.
  bool GetAds(IPayer* payer, const engine::Event<bool>& callback) {
    return priceAds->Pay(payer, callback, 1);
  }
  void OnPayComplete(IPayer* payer, bool result, int32_t count) { PayTimes(payer, result, count); }

  std::string PriceType() override { return "reward.stats"; }
  double GetAmount(IPayer* payer, int64_t count) override;
  // Shares the stats.
  ReferenceRewardStats* Clone() override;

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  double Weigh(const std::vector<ParameterValue>& parameters) const;

  std::shared_ptr<Counts> stats_;
};

class ReferenceRewardsStats : public ReferenceCollectionOf<ReferenceRewardStats, ReferenceType::Rewards> {};

}  // namespace Morvik
