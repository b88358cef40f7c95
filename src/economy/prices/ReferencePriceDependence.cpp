/*
 * Reads the number that derived prices use as exponent or table index. Without a payer it is 0,
 * which gives them the price of the first step.
 */
#include "economy/prices/ReferencePriceDependence.h"

#include "data/profile/IPayer.h"

namespace Morvik {

int64_t ReferencePriceDependence::Dependence(IPayer* payer) const {
  return payer ? payer->GetDependence(dependenceReferenceType, dependenceReferenceId) : 0;
}

void ReferencePriceDependence::Describe(engine::Type& type) {
  type.Stored("dependenceReferenceType", &ReferencePriceDependence::dependenceReferenceType);
  type.Stored("dependenceReferenceId", &ReferencePriceDependence::dependenceReferenceId);
}
ENGINE_TYPE(ReferencePriceDependence)

}  // namespace Morvik
