#pragma once

#include "data/records/DataCollectionOf.h"
#include "economy/timers/ReferenceTimeWarp.h"

namespace Morvik {

// How often the player has had a time warp.
class DataTimeWarp : public Data {
 public:
  ReferenceTimeWarp* Reference() override { return As<ReferenceTimeWarp>(Data::Reference()); }

  int64_t Count() const { return count_; }
  // Whether there is anything that earns. Otherwise it isn't sold.
  virtual bool Earns(IPayer* payer);
  // Pays its price, then has it granted.
  virtual bool Buy(IPayer* payer);
  // Pays out the earnings once, whatever the price and the count.
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;

 protected:
  void Keys(RecordKeys& keys) override;
  void CountUse();

 private:
  int64_t count_ = 0;
};

class DataTimeWarps : public DataCollectionOf<DataTimeWarp, ReferenceType::TimeWarps> {};

}  // namespace Morvik
