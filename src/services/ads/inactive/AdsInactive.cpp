/*
 * Registers the debug flag that the unconnected providers inherit from their base.
 */
#include "services/ads/inactive/AdsInactive.h"

#include "engine/objects/Type.h"

namespace Morvik {

void AdsInactive::Describe(engine::Type& type) { type.Field("debug", &AdsInactive::debug); }
ENGINE_TYPE(AdsInactive)

}  // namespace Morvik
