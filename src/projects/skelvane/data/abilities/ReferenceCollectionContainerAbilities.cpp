/*
 * Gives generic code access to the ability collection through the base class, while the field
 * itself keeps the exact type.
 */
#include "projects/skelvane/data/abilities/ReferenceCollectionContainerAbilities.h"

#include "engine/objects/Type.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"

namespace Morvik {

ReferenceCollection* ReferenceCollectionContainerAbilities::Collection() { return collection; }

void ReferenceCollectionContainerAbilities::SetCollection(ReferenceCollection* value) {
  // Null is accepted and clears the field. The check precedes the assignment, so after a throw the
  // former collection is still there.
  if (value && !As<ReferenceAbilities>(value))
    throw engine::InvalidCast(std::string(value->ObjectType().ShortName()) + " is no ReferenceAbilities");
  collection = As<ReferenceAbilities>(value);
}

void ReferenceCollectionContainerAbilities::Describe(engine::Type& type) {
  type.Field("collection", &ReferenceCollectionContainerAbilities::collection);
}
ENGINE_TYPE(ReferenceCollectionContainerAbilities)

}  // namespace Morvik
