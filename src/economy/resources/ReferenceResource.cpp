#include "economy/resources/ReferenceResource.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceResource::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  keys("defaultValue", defaultValue);
  keys("isVisible", isVisible);
  keys("pageOnClick", pageOnClick);
  keys("itemType", itemType);
}

void ReferenceResource::Describe(engine::Type& type) {
  type.Field("defaultValue", &ReferenceResource::defaultValue);
  type.Field("isVisible", &ReferenceResource::isVisible);
  type.Field("pageOnClick", &ReferenceResource::pageOnClick);
  type.Field("itemType", &ReferenceResource::itemType);
  type.Field("incrementSources", &ReferenceResource::incrementSources);
}
ENGINE_TYPE(ReferenceResource)

}  // namespace Morvik
