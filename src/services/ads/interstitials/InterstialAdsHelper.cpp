/*
 * Counts requests in a stored counter and pays the advert's price when one is due.
 */
#include "services/ads/interstitials/InterstialAdsHelper.h"

#include "core/services/BehaviourBase.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"
#include "economy/prices/ReferencePriceAds.h"
#include "engine/objects/Type.h"

namespace Morvik {

void InterstialAdsHelper::ShowADS() {
  auto* counter = endsCount.GetData<DataLong>();
  auto* frequency = freqAds.GetData<DataLong>();
  // Returns before the increment, so a request isn't counted while either record is missing.
  if (!counter || !frequency) return;
  counter->Increment(1);
  const int64_t every = frequency->Value();
  // With 3, requests 3, 6 and 9 are due. A 0 would divide by zero, so the counter itself is
  // compared with 0, which a counter that began at 0 or above doesn't meet after the increment.
  const bool isDue = every == -1 || (every == 0 ? counter->Value() : counter->Value() % every) == 0;
  if (isDue) priceBattleCompleteAds->Pay(BehaviourBase::Payer(), {}, 1);
}

void InterstialAdsHelper::Describe(engine::Type& type) {
  type.Field("freqAds", &InterstialAdsHelper::freqAds);
  type.Field("endsCount", &InterstialAdsHelper::endsCount);
  type.Field("priceBattleCompleteAds", &InterstialAdsHelper::priceBattleCompleteAds);
}
ENGINE_TYPE(InterstialAdsHelper)

}  // namespace Morvik
