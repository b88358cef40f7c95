#pragma once

#include "data/records/DataCollectionOf.h"
#include "economy/boxes/ReferenceLootBox.h"
#include "economy/prices/PurchaseCounts.h"

namespace Morvik {

// The player's side of a roulette.
class DataLootBox : public Data {
 public:
  ReferenceLootBox* Reference() override { return As<ReferenceLootBox>(Data::Reference()); }

  // Spins that adverts can buy: as last counted, and with those that have come back since.
  double CountADS() const { return countADS_; }
  double GetCount(IPayer* payer);
  const PurchaseCounts& Boughts() const { return boughts_; }

  // Pays for one spin. The callback hears how an advert has ended; for the price it isn't called.
  virtual bool Buy(IPayer* payer, bool ads, const engine::Event<bool>& callback) {
    return BuySelf(payer, ads, callback);
  }
  bool BuySelf(IPayer* payer, bool ads, const engine::Event<bool>& callback);
  // The prize of a spin, not granted yet.
  IPrice* GetReward() { return Reference()->rewards->GetOne(); }

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  void OnAdvertEnded(bool watched);
  void CountPurchase(ReferencePrice* price);

  double countADS_ = 0;
  PurchaseCounts boughts_;
  engine::Event<bool> callback_;
};

class DataLootBoxes : public DataCollectionOf<DataLootBox, ReferenceType::LootBoxes> {};

}  // namespace Morvik
