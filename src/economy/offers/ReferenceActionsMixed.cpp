/*
 * Registers the collection that holds offers of several kinds.
 */
#include "economy/offers/ReferenceActionsMixed.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(ReferenceActionsMixed)

}  // namespace Morvik
