/*
 * Describes the held collection as a field, so that it is known to the type system.
 */
#include "data/containers/ReferenceCollectionContainer.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceCollectionContainer::Describe(engine::Type& type) {
  type.Field("collection", &ReferenceCollectionContainer::collection);
}
ENGINE_TYPE(ReferenceCollectionContainer)

}  // namespace Morvik
