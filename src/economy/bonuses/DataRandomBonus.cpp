/*
 * Sells or grants a random offer and counts how often it was bought. Buy chooses by bonusType: a
 * golden box is paid for and activated here, while the earning offer is passed on to the time
 * boost. Paid purchases finish at once; those for an advert finish in OnAdvert or OnBoostAdvert,
 * which count the purchase if it was watched and then call callback_.
 */
#include "economy/bonuses/DataRandomBonus.h"

#include "data/profile/IPayer.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "engine/objects/Log.h"

namespace Morvik {

bool DataRandomBonus::Buy(IPayer* payer, bool ads, const engine::Event<bool>& callback) {
  ReferenceRandomBonus* reference = Reference();
  if (!reference) return false;
  if (reference->bonusType == RandomBonusType::GoldBox) return BuySelf(payer, ads, callback);
  // Types other than these two can't be bought, and the result is false.
  return reference->bonusType == RandomBonusType::Earning && BuyBoost(payer, ads, callback);
}

bool DataRandomBonus::BuyBoost(IPayer* payer, bool ads, const engine::Event<bool>& callback) {
  auto* boosts = payer->GetDatas<Morvik::DataCollection>(ReferenceType::TimeBonuses);
  auto* boost = boosts ? boosts->GetItem<DataTimeBonus>("timeBonuses.earningboost") : nullptr;
  if (!boost) return false;
  if (ads) {
    // Stored before the purchase starts, so that OnBoostAdvert has it whenever the answer comes.
    callback_ = callback;
    return boost->Buy(payer, true, {this, &DataRandomBonus::OnBoostAdvert});
  }
  if (!boost->Buy(payer, false, {})) return false;
  // Counted under this offer's own price, although the boost charged its own.
  CountPurchase(false);
  return true;
}

void DataRandomBonus::OnBoostAdvert(bool watched) {
  if (watched) CountPurchase(true);
  // Called for an advert that wasn't watched too, so the caller hears of both outcomes.
  callback_(watched);
}

bool DataRandomBonus::BuySelf(IPayer* payer, bool ads, const engine::Event<bool>& callback) {
  ReferencePrice* price = PriceOf(ads);
  if (!price) return false;
  if (ads) {
    callback_ = callback;
    return price->Pay(payer, {this, &DataRandomBonus::OnAdvert}, 1);
  }
  if (!price->Pay(payer, {}, 1)) return false;
  // Reached only once the payment has succeeded.
  Activate();
  CountPurchase(false);
  return true;
}

void DataRandomBonus::OnAdvert(bool watched) {
  if (watched) Activate();
  // The rest is the same as for the boost: count, then tell the caller.
  OnBoostAdvert(watched);
}

ReferencePrice* DataRandomBonus::PriceOf(bool ads) {
  ReferenceRandomBonus* reference = Reference();
  return reference ? reference->PriceOf(ads) : nullptr;
}

void DataRandomBonus::CountPurchase(bool ads) {
  ReferencePrice* price = PriceOf(ads);
  if (!price) return;
  // Adverts and normal purchases are told apart by the id of their price. Without a price nothing
  // is counted or sent.
  boughts_.Count(price->Id());
  Send();
}

void DataRandomBonus::Activate() {
  engine::Log::Info("ACTIVATE");
  if (ReferenceRandomBonus* reference = Reference()) reference->Activate();
}

bool DataRandomBonus::Reward(IPrice*, IPayer*, int64_t) {
  // A reward takes effect without counting as a purchase.
  Activate();
  return true;
}

void DataRandomBonus::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  boughts_.StandUnder("boughts", keys);
}

}  // namespace Morvik
