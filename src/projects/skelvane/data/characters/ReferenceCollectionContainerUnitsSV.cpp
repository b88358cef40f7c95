/*
 * Passes a typed field through the untyped interface of the base, and describes it to the engine.
 */
#include "projects/skelvane/data/characters/ReferenceCollectionContainerUnitsSV.h"

#include "engine/objects/Type.h"
#include "projects/skelvane/data/characters/ReferenceUnitSkelvane.h"

namespace Morvik {

ReferenceCollection* ReferenceCollectionContainerUnitsSV::Collection() { return collection; }

void ReferenceCollectionContainerUnitsSV::SetCollection(ReferenceCollection* value) {
  // Checked before the assignment, so a refused value leaves the old collection in place. Null
  // passes and empties the field.
  if (value && !As<ReferenceUnitsSkelvane>(value))
    throw engine::InvalidCast(std::string(value->ObjectType().ShortName()) + " is no ReferenceUnitsSkelvane");
  collection = As<ReferenceUnitsSkelvane>(value);
}

void ReferenceCollectionContainerUnitsSV::Describe(engine::Type& type) {
  type.Field("collection", &ReferenceCollectionContainerUnitsSV::collection);
}
ENGINE_TYPE(ReferenceCollectionContainerUnitsSV)

}  // namespace Morvik
