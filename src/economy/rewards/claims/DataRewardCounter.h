#pragma once

#include "data/records/DataCollectionOf.h"
#include "economy/rewards/claims/ReferenceRewardCounter.h"

namespace Morvik {

class DataLong;

// Where the player stands in a chain of rewards. The position is kept, and saved, in a long.
class DataRewardCounter : public Data {
 public:
  ReferenceRewardCounter* Reference() override { return As<ReferenceRewardCounter>(Data::Reference()); }

  int32_t Counter();
  void SetCounter(int32_t position);
  // The reward at the position, which then moves on; the caller pays it. None outside the chain.
  ReferenceRewardUniversal* Get();
  // Of that reward; 0 outside the chain.
  double GetAmount(IPayer* payer);

  void Reset(IPayer* payer) override;
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;

 private:
  DataLong* Position();
  ReferenceRewardUniversal* Current();

  Link<DataLong> counter_;
};

class DataRewardsCounter : public DataCollectionOf<DataRewardCounter, ReferenceType::RewardsCounter> {};

}  // namespace Morvik
