/*
 * Logs a warning in place of an advert and registers the placement ids; loading, stopping and
 * availability stay as AdsInactive has them.
 */
#include "services/ads/inactive/AdsFacebook.h"

#include "engine/objects/Type.h"

namespace Morvik {

// Neither argument is used, and the callback gets no answer, not even false. Code that resumes on
// the answer has to ask AdAvailable first.
void AdsFacebook::ShowAds(const std::string&, const engine::Event<bool>&) {
  engine::Log::Warning("Ads Facebook: SHOW");
}

void AdsFacebookPlacement::Describe(engine::Type& type) {
  type.Field("placementId", &AdsFacebookPlacement::placementId);
  type.Field("facebookPlacementId", &AdsFacebookPlacement::facebookPlacementId);
  type.Field("facebookPlacementIOsId", &AdsFacebookPlacement::facebookPlacementIOsId);
  type.Field("type", &AdsFacebookPlacement::type);
  type.Field("available", &AdsFacebookPlacement::available);
}

void AdsFacebook::Describe(engine::Type& type) { type.Field("placementsList", &AdsFacebook::placementsList); }
ENGINE_TYPE(AdsFacebook)

}  // namespace Morvik
