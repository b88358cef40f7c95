/*
 * Changes the feature's flags, notifies listeners after each change made here, and stores both
 * flags under their keys.
 */
#include "data/features/DataFeature.h"

namespace Morvik {

void DataFeature::SetShow() {
  show_ = true;
  Send();
}

bool DataFeature::Reward(IPrice* price, IPayer* payer, int64_t count) {
  // Set before Send, so that listeners already find the feature available.
  available_ = true;
  Send();
  return Data::Reward(price, payer, count);
}

void DataFeature::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("show", show_);
  keys("available", available_);
}

}  // namespace Morvik
