/*
 * Registers the number and path of a resource entry as fields.
 */
#include "media/resources/Resource.h"

#include "engine/objects/Type.h"

namespace Morvik {

void Resource::Describe(engine::Type& type) {
  type.Field("id", &Resource::id);
  type.Field("resource", &Resource::resource);
}
ENGINE_TYPE(Resource)

}  // namespace Morvik
