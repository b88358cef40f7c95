/*
 * Registers the class and describes its one flag, the choice of a new player.
 */
#include "data/references/ReferenceSelectableObject.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceSelectableObject::Describe(engine::Type& type) {
  type.Stored("isDefault", &ReferenceSelectableObject::isDefault);
}
ENGINE_TYPE(ReferenceSelectableObject)

}  // namespace Morvik
