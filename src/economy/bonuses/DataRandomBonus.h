#pragma once

#include "data/records/Data.h"
#include "economy/bonuses/ReferenceRandomBonus.h"
#include "economy/prices/PurchaseCounts.h"

namespace Morvik {

// How often the player has taken an offer.
class DataRandomBonus : public Data {
 public:
  ReferenceRandomBonus* Reference() override { return As<ReferenceRandomBonus>(Data::Reference()); }

  const PurchaseCounts& Boughts() const { return boughts_; }

  // Golden boxes cost its own prices, the boost those of "timeBonuses.earningboost". The callback only hears
  // how an advert went.
  bool Buy(IPayer* payer, bool ads, const engine::Event<bool>& callback);
  bool BuySelf(IPayer* payer, bool ads, const engine::Event<bool>& callback);
  void Activate();
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  bool BuyBoost(IPayer* payer, bool ads, const engine::Event<bool>& callback);
  void OnAdvert(bool watched);
  void OnBoostAdvert(bool watched);  // the boost has begun by itself
  ReferencePrice* PriceOf(bool ads);
  void CountPurchase(bool ads);

  PurchaseCounts boughts_;
  engine::Event<bool> callback_;
};

}  // namespace Morvik
