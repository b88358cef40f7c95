/*
 * Registers the provider and its two app ids; its advert calls do nothing.
 */
#include "services/ads/inactive/AdsManager.h"

#include "engine/objects/Type.h"

namespace Morvik {

void AdsManager::Describe(engine::Type& type) {
  type.Field("iOSId", &AdsManager::iOSId);
  type.Field("androidId", &AdsManager::androidId);
}
ENGINE_TYPE(AdsManager)

}  // namespace Morvik
