#pragma once

#include "data/records/DataCollectionOf.h"
#include "economy/offers/ReferenceActionBase.h"

namespace Morvik {

// The player's side of an offer.
class DataAction : public Data {
 public:
  // The reward has been granted; the cooldown starts after it.
  engine::Event<DataAction*> OnFinal;

  ReferenceActionBase* Reference() override { return As<ReferenceActionBase>(Data::Reference()); }

  // Pays the price; the reward follows when that has gone well. The cooldown is the caller's to ask for.
  bool Buy(IPayer* payer);
  // The cooldown is over.
  bool HasWarning(IPayer* payer);
  // The player has been told of it.
  bool Alerted() const { return alerted_; }
  void SetAlerted(bool value);
  int64_t RewardSummary() const { return rewardSummary_; }
  void SetRewardSummary(int64_t value) { rewardSummary_ = value; }

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  void AfterPay(bool success);

  bool alerted_ = false;
  int64_t rewardSummary_ = 0;
};

class DataActions : public DataCollectionOf<DataAction, ReferenceType::Actions> {};

}  // namespace Morvik
