/*
 * Registers the default checker, which lets every advert pass.
 */
#include "services/ads/interstitials/InterstitialCheckerBase.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(InterstitialCheckerBase)

}  // namespace Morvik
