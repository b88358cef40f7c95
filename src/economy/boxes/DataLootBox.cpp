/*
 * Keeps count of the spins that adverts can buy in a roulette, and of the purchases made. Spins
 * come back with the periods of a resource timer, which are counted in when GetCount is called. A
 * price is paid at once, whereas an advert's spin is taken only when the advert was watched to its
 * end.
 */
#include "economy/boxes/DataLootBox.h"

#include <algorithm>

#include "engine/maths/Maths.h"

namespace Morvik {

double DataLootBox::GetCount(IPayer* payer) {
  ReferenceLootBox* box = Reference();
  if (countADS_ >= box->maxADS) return countADS_;
  const double periods = box->resourceTimer->Count(payer);
  const bool isRefilled = periods >= 1;
  const double before = countADS_;
  // With 1 spin left, 3 periods passed and a maximum of 3, the sum of 4 is cut to 3.
  countADS_ = std::min(engine::Maths::Round(isRefilled ? before + periods : before), box->maxADS);
  if (isRefilled) box->resourceTimer->Update(payer);
  if (countADS_ != before) Send();
  return countADS_;
}

bool DataLootBox::BuySelf(IPayer* payer, bool ads, const engine::Event<bool>& callback) {
  if (ads) {
    callback_ = callback;  // which a purchase for a price, made while the advert runs, leaves alone
    // GetCount goes first, so that spins which have come back since the last look can be used.
    return GetCount(payer) >= 1 && Reference()->adsPrice->Pay(payer, {this, &DataLootBox::OnAdvertEnded}, 1);
  }
  if (!Reference()->price->Pay(payer, {}, 1)) return false;
  CountPurchase(Reference()->price);
  return true;
}

void DataLootBox::OnAdvertEnded(bool watched) {
  callback_(watched);
  if (!watched) return;
  // Two adverts may have been begun for the last spin.
  countADS_ = std::max(countADS_ - 1, 0.0);
  CountPurchase(Reference()->adsPrice);
}

void DataLootBox::CountPurchase(ReferencePrice* price) {
  boughts_.Count(price->Id());
  Send();
}

void DataLootBox::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("count", countADS_);
  boughts_.StandUnder("boughts", keys);
}

}  // namespace Morvik
