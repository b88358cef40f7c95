/*
 * Registers the provider's type; its behaviour comes from AdsBase.
 */
#include "services/ads/inactive/AdsIronSource.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(AdsIronSource)

}  // namespace Morvik
