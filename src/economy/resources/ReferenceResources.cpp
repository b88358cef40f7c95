/*
 * Copies the table of resources and describes its two filters to the type system.
 */
#include "economy/resources/ReferenceResources.h"

namespace Morvik {

ReferenceResources* ReferenceResources::Clone() {
  auto* clone = As<ReferenceResources>(RoundTrip());
  // Set by hand, so the clone has both filters whatever the round trip carries over.
  clone->defaultFilter = defaultFilter;
  clone->filterShops = filterShops;
  return clone;
}

void ReferenceResources::Describe(engine::Type& type) {
  type.Field("defaultFilter", &ReferenceResources::defaultFilter);
  type.Field("filterShops", &ReferenceResources::filterShops);
}
ENGINE_TYPE(ReferenceResources)

}  // namespace Morvik
