/*
 * Registers the offer that is paid with a resource, and its collection.
 */
#include "economy/offers/ReferenceAction.h"

namespace Morvik {

void ReferenceAction::Describe(engine::Type& type) { type.Stored("price", &ReferenceAction::price); }
ENGINE_TYPE(ReferenceAction)
ENGINE_TYPE(ReferenceActions)

}  // namespace Morvik
