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
  // The share that has passed goes on rising after the end, and is no number for a timer of no length. It is
  // negative before the start, which the backend rounds to a whole second.
  const double ahead = std::fmin(std::fmax(1 - requirementTime->Percent(payer), 0), 1);
  return std::ceil(static_cast<float>(std::fmax(minAmount + ahead * (maxAmount - minAmount), minAmount)));
}

void ReferencePriceTime::Describe(engine::Type& type) {
  type.Stored("requirementTime", &ReferencePriceTime::requirementTime);
  type.Stored("minAmount", &ReferencePriceTime::minAmount);
  type.Stored("maxAmount", &ReferencePriceTime::maxAmount);
}
ENGINE_TYPE(ReferencePriceTime)

}  // namespace Morvik
