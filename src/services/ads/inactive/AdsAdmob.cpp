/*
 * Stands in for a provider without showing adverts: ShowAds writes a warning to the log, and the
 * other calls keep the inert answers of AdsInactive. The Describe methods register the ids.
 */
#include "services/ads/inactive/AdsAdmob.h"

#include "engine/objects/Type.h"

namespace Morvik {

// The callback is dropped, so a caller must not wait for it; AdAvailable answers false beforehand.
void AdsAdmob::ShowAds(const std::string&, const engine::Event<bool>&) {
  engine::Log::Warning("Ads Admob: SHOW");
}

void AdsAdmobPlacement::Describe(engine::Type& type) {
  type.Field("placementId", &AdsAdmobPlacement::placementId);
  type.Field("admobAndroidId", &AdsAdmobPlacement::admobAndroidId);
  type.Field("admobIosId", &AdsAdmobPlacement::admobIosId);
  type.Field("type", &AdsAdmobPlacement::type);
  type.Field("available", &AdsAdmobPlacement::available);
}

void AdsAdmob::Describe(engine::Type& type) {
  type.Field("iOSId", &AdsAdmob::iOSId);
  type.Field("androidId", &AdsAdmob::androidId);
  type.Field("placementsList", &AdsAdmob::placementsList);
}
ENGINE_TYPE(AdsAdmob)

}  // namespace Morvik
