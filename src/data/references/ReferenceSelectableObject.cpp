#include "data/references/ReferenceSelectableObject.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceSelectableObject::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  keys("isDefault", isDefault);
}

void ReferenceSelectableObject::Describe(engine::Type& type) {
  type.Field("isDefault", &ReferenceSelectableObject::isDefault);
}
ENGINE_TYPE(ReferenceSelectableObject)

}  // namespace Morvik
