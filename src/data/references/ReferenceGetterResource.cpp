/*
 * Narrows the player's record to a resource: a missing record gives none, while one of another
 * class throws instead of passing for missing.
 */
#include "data/references/ReferenceGetterResource.h"

#include "economy/resources/DataResource.h"

namespace Morvik {

DataResource* ReferenceGetterResource::Data() {
  Morvik::Data* record = ReferenceGetter::Data();
  auto* resource = As<DataResource>(record);
  if (record && !resource) throw engine::InvalidCast("'" + referenceId + "' is no resource");
  return resource;
}

}  // namespace Morvik
