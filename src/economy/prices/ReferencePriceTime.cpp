#include "economy/prices/ReferencePriceTime.h"

#include <cmath>

namespace Morvik {

ReferencePriceTime::ReferencePriceTime(ReferenceType resourceType, std::string resourceId, double minAmount,
                                       double maxAmount, int64_t seconds)
    : ReferencePriceResource(resourceType, std::move(resourceId), 0),
      requirementTime(New<RequirementTimeResource>(seconds)),
      minAmount(minAmount),
      maxAmount(maxAmount) {}

double ReferencePriceTime::GetAmount(IPayer* payer, int64_t) {
  // The share that has passed goes on rising after the end, and is no number for a timer of no length.
  const double ahead = std::fmax(1 - requirementTime->Percent(payer), 0);
  return std::ceil(static_cast<float>(std::fmax(minAmount + ahead * (maxAmount - minAmount), minAmount)));
}

void ReferencePriceTime::Keys(RecordKeys& keys) {
  ReferencePriceResource::Keys(keys);
  keys("minAmount", minAmount);
  keys("maxAmount", maxAmount);
  keys("requirementTime", requirementTime);
}

void ReferencePriceTime::Describe(engine::Type& type) {
  type.Field("requirementTime", &ReferencePriceTime::requirementTime);
  type.Field("minAmount", &ReferencePriceTime::minAmount);
  type.Field("maxAmount", &ReferencePriceTime::maxAmount);
}
ENGINE_TYPE(ReferencePriceTime)

}  // namespace Morvik
