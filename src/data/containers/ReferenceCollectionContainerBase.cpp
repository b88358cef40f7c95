/*
 * Gives holders a default place for their collection, which is not a described field; a subclass
 * with its own field must override both accessors.
 */
#include "data/containers/ReferenceCollectionContainerBase.h"

#include "data/references/ReferenceCollection.h"
#include "engine/objects/Type.h"

namespace Morvik {

ReferenceCollection* ReferenceCollectionContainerBase::Collection() { return collection_; }

void ReferenceCollectionContainerBase::SetCollection(ReferenceCollection* value) { collection_ = value; }

ENGINE_TYPE(ReferenceCollectionContainerBase)

}  // namespace Morvik
