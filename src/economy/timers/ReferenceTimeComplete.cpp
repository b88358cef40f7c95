/*
 * Keeps the prices and the timer arithmetic of a timed action. The start of a run lies in a
 * resource that the timer names, so GetTime reads that resource, and a speed-up works by moving
 * its value back. The prices are completed with defaults at construction and again after reading.
 */
#include "economy/timers/ReferenceTimeComplete.h"

#include <algorithm>

#include "economy/resources/DataResource.h"

namespace Morvik {

ReferenceTimeComplete::ReferenceTimeComplete()
    : price(New<ReferencePriceResource>()),
      priceKeys(New<ReferencePriceResource>(ReferenceType::Longs, "longs.keys", 0)),
      priceTime(New<ReferencePriceTime>()) {
  CompletePrices();
}

void ReferenceTimeComplete::CompletePrices() {
  priceTime->SetResourceId("resources.hard");
  // Only gaps are filled here, while the time price is set to hard currency whatever it had
  // before.
  if (price->ResourceId().empty()) price->SetResourceId("resources.soft");
  if (price->category.empty()) price->category = "shop_others";
}

double ReferenceTimeComplete::SpeedUpTime() const {
  // With the defaults, a run of 14400 seconds is sped up by about 1440; one of 3600 would give
  // 360, so the minimum of 1200 applies.
  return std::max(minSpeedUpTime, speedUpPercentage * static_cast<double>(priceTime->Seconds()));
}

double ReferenceTimeComplete::GetTime() const {
  DataResource* start = Timer()->DataResource();
  return start ? start->Value() : 0;
}

void ReferenceTimeComplete::MoveStartBack(double seconds) {
  // An earlier start means that more time has passed, so less is left.
  if (DataResource* start = Timer()->DataResource()) start->Increment(-seconds);
}

void ReferenceTimeComplete::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  keys("minPrice", priceTime->minAmount);
  keys("maxPrice", priceTime->maxAmount);
  // Time is stored in whole minutes: 90 seconds are written as 1 and read back as 60.
  int64_t minutes = priceTime->Seconds() / 60;
  keys("time", minutes);
  if (!keys.IsReading()) return;
  priceTime->SetSeconds(minutes * 60);
  CompletePrices();
}

void ReferenceTimeComplete::Describe(engine::Type& type) {
  type.Field("priceAds", &ReferenceTimeComplete::priceAds);
  type.Stored("price", &ReferenceTimeComplete::price);
  type.Field("priceKeys", &ReferenceTimeComplete::priceKeys);
  type.Stored("priceTime", &ReferenceTimeComplete::priceTime);
  type.Stored("speedUpCount", &ReferenceTimeComplete::speedUpCount);
  type.Stored("speedUpPercentage", &ReferenceTimeComplete::speedUpPercentage);
  type.Stored("minSpeedUpTime", &ReferenceTimeComplete::minSpeedUpTime);
  type.Field("showOnReward", &ReferenceTimeComplete::showOnReward);
}
ENGINE_TYPE(ReferenceTimeComplete)

}  // namespace Morvik
