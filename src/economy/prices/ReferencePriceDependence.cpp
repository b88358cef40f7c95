#include "economy/prices/ReferencePriceDependence.h"

#include "data/profile/IPayer.h"

namespace Morvik {

int64_t ReferencePriceDependence::Dependence(IPayer* payer) const {
  return payer ? payer->GetDependence(dependenceReferenceType, dependenceReferenceId) : 0;
}

void ReferencePriceDependence::Keys(RecordKeys& keys) {
  ReferencePriceResource::Keys(keys);
  keys("dependenceReferenceType", dependenceReferenceType);
  keys("dependenceReferenceId", dependenceReferenceId);
}

void ReferencePriceDependence::Describe(engine::Type& type) {
  type.Field("dependenceReferenceType", &ReferencePriceDependence::dependenceReferenceType);
  type.Field("dependenceReferenceId", &ReferencePriceDependence::dependenceReferenceId);
}
ENGINE_TYPE(ReferencePriceDependence)

}  // namespace Morvik
