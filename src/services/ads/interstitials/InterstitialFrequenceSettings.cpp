/*
 * Counts the requests of one placement and tells which of them are due.
 */
#include "services/ads/interstitials/InterstitialFrequenceSettings.h"

#include <algorithm>

#include "data/values/DataLong.h"
#include "engine/objects/Type.h"

namespace Morvik {

bool InterstitialFrequenceSettings::Check() {
  auto* counter = endsCount.GetData<DataLong>();
  if (!counter) return false;
  // Requests below the minimum count too, so the rhythm runs from the first one. With a minimum of
  // 5 and a frequency of 3, requests 6, 9 and 12 are due.
  counter->Increment(1);
  auto* least = minCount.GetData<DataLong>();
  auto* frequency = freqAds.GetData<DataLong>();
  if (least && counter->Value() < least->Value()) return false;
  // A frequency of 0 or less is raised to 1, which avoids dividing by zero and makes each request
  // due.
  return !frequency || counter->Value() % std::max<int64_t>(frequency->Value(), 1) == 0;
}

void InterstitialFrequenceSettings::Describe(engine::Type& type) {
  type.Field("id", &InterstitialFrequenceSettings::id);
  type.Field("minCount", &InterstitialFrequenceSettings::minCount);
  type.Field("freqAds", &InterstitialFrequenceSettings::freqAds);
  type.Field("endsCount", &InterstitialFrequenceSettings::endsCount);
}

}  // namespace Morvik
