#pragma once

#include "data/records/DataCollectionOf.h"
#include "online/backend/items/ReferenceSocialNetwork.h"

namespace Morvik {

// Whether the player has had the reward for following a page.
class DataSocialNetwork : public Data {
 public:
  bool Got = false;

  ReferenceSocialNetwork* Reference() override { return As<ReferenceSocialNetwork>(Data::Reference()); }

  // How often the reward can still be had.
  double AmountValue() override { return Got ? 0 : 1; }
  // From an item of the backend: the reward is due while that has uses left.
  void Set(const Params& parameters) override;
  using Data::Pay;
  // Pays the reward at once, and tells the backend. True when there was one and it was paid.
  bool Pay(IPayer* payer, const engine::Event<bool>& callback);
  void OnPay(bool result) { callback_(result); }

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  engine::Event<bool> callback_;
};

class DataSocialNetworks : public DataCollectionOf<DataSocialNetwork, ReferenceType::SocialNetworks> {};

}  // namespace Morvik
