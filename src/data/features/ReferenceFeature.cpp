/*
 * Registers the feature record and its collection with the type system.
 */
#include "data/features/ReferenceFeature.h"

namespace Morvik {

ENGINE_TYPE(ReferenceFeature)
ENGINE_TYPE(ReferenceFeatures)

}  // namespace Morvik
