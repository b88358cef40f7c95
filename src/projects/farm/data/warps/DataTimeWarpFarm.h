#pragma once

#include "economy/timers/DataTimeWarp.h"

namespace Morvik {

// What the farm earns in some hours, at once. The gold waits on the automated plots.
class DataTimeWarpFarm : public DataTimeWarp {
 public:
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;
};

class DataTimeWarpsFarm : public DataCollectionOf<DataTimeWarpFarm, ReferenceType::TimeWarps> {};

}  // namespace Morvik
