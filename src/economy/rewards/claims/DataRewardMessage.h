#pragma once

#include "data/records/DataCollectionOf.h"
#include "economy/rewards/claims/ReferenceRewardMessage.h"

namespace Morvik {

// Whether the player has claimed a present.
class DataRewardMessage : public Data {
 public:
  ReferenceRewardMessage* Reference() override { return As<ReferenceRewardMessage>(Data::Reference()); }

  // Its box has been queued since the client started.
  bool Showed() const { return showed_; }
  void SetShowed(bool showed) { showed_ = showed; }
  bool Got() const { return got_; }
  void SetGot(bool got) { got_ = got; }
  // How often it can still be claimed.
  double AmountValue() override { return got_ ? 0 : 1; }

  // From an item of the backend: it waits for the player while that has uses left.
  void Set(const Params& parameters) override;
  using Data::Pay;
  // Claims it. It counts as got also when one of its rewards fails.
  bool Pay(IPayer* payer, const engine::Event<bool>& callback);
  void OnPay(bool result) { callback_(result); }

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  bool showed_ = false;
  bool got_ = false;
  engine::Event<bool> callback_;
};

class DataRewardMessages : public DataCollectionOf<DataRewardMessage, ReferenceType::RewardMessages> {};

}  // namespace Morvik
