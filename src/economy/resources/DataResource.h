#pragma once

#include "data/records/Data.h"
#include "economy/resources/ReferenceResource.h"

namespace Morvik {

// How much of a resource the player has. Its Score is what was gained since the client started, and never
// less than the amount after a gain.
class DataResource : public Data {
 public:
  ReferenceResource* Reference() override { return As<ReferenceResource>(Data::Reference()); }
  ReferenceType Type() override { return ReferenceType::Resources; }
  bool SaveRefType() override { return false; }

  double Value() const { return value_; }
  // The amount before the last change.
  double PrevValue() const { return prevValue_; }
  double AmountValue() override { return value_; }
  void Increment(double delta);
  // Tells only of a real change.
  void Set(double value);
  // From the "RemainingUses" of an item of the backend, else from the first double. An item without
  // a sound count changes nothing.
  void Set(const Params& parameters) override;

  // From now on it gains what the increment sources of its reference gain. Further calls change nothing,
  // and a fresh record begins only when it has been read back, at the next start.
  void FollowSources();
  void IncrementFromSource(DataResource* source);

  bool CheckPay(IPrice* price, IPayer* payer, int64_t count) override;
  // Doesn't check: the price has.
  bool Pay(IPrice* price, IPayer* payer, int64_t count) override;
  // Grants one unit, whatever the count.
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;
  // For prices whose total grows with the count. At most 100,000.
  int64_t GetMaximumCount(IPrice* price, IPayer* payer) override;

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;

 private:
  void Change(double value);

  double value_ = 0;
  double prevValue_ = 0;
  bool followsSources_ = false;
  // Raised for a new amount only: OnChangedItem also tells of other things, which must not count as a gain
  // again.
  engine::Event<DataResource*> amountChanged_;
};

}  // namespace Morvik
