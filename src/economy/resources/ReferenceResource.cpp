/*
 * Describes a resource's settings to the type system by name: its starting amount, how the
 * interface shows it, and the resources whose gains it shares.
 */
#include "economy/resources/ReferenceResource.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceResource::Describe(engine::Type& type) {
  type.Stored("defaultValue", &ReferenceResource::defaultValue);
  type.Stored("isVisible", &ReferenceResource::isVisible);
  type.Stored("pageOnClick", &ReferenceResource::pageOnClick);
  type.Stored("itemType", &ReferenceResource::itemType);
  type.Field("incrementSources", &ReferenceResource::incrementSources);
}
ENGINE_TYPE(ReferenceResource)

}  // namespace Morvik
