/*
 * Sells or grants a time warp: Buy takes the price and hands over to Reward, which pays out the
 * earnings, counts the use and sends the record.
 */
#include "economy/timers/DataTimeWarp.h"

#include "core/debug/DebugTools.h"

namespace Morvik {

bool DataTimeWarp::Earns(IPayer* payer) { return Reference()->reward->GetAmount(payer, 1) > 0; }

bool DataTimeWarp::Buy(IPayer* payer) {
  // The earnings are checked first, so that no price is taken for a warp that would pay nothing.
  if (Earns(payer) && Reference()->price->Pay(payer, {}, 1)) return Reward(nullptr, payer, 1);
  DebugTools::Error(DebugSubject::DEV1, "Can't buy '{0}'", ReferenceId());
  return false;
}

bool DataTimeWarp::Reward(IPrice*, IPayer* payer, int64_t) {
  Reference()->reward->Pay(payer, {}, 1);
  CountUse();
  return true;
}

void DataTimeWarp::CountUse() {
  count_++;
  Send();
}

void DataTimeWarp::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("count", count_);
}

}  // namespace Morvik
