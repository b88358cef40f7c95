/*
 * Runs adverts through a list of placements, each of which loads, shows and stops its own. ShowAds
 * finds the placement, gives it a handler for the answer and then calls Show. The handler forwards
 * the result to OnAdsComplete, answers the caller once and reports the outcome to analytics. An
 * unknown placement is never ready and answers false at once.
 */
#include "services/ads/providers/AdsBase.h"

#include <ranges>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "services/ads/providers/AdsPlacementBase.h"
#include "services/analytics/AnalyticsBase.h"

namespace Morvik {

void AdsBase::Init() {
  for (AdsPlacementBase* placement : placementsList) placement->Load({});
}

AdsPlacementBase* AdsBase::GetPlacement(const std::string& placementId) {
  // Searched from the end, so of two placements with one id the later wins.
  for (AdsPlacementBase* placement : placementsList | std::views::reverse) {
    if (placement->placementId == placementId) return placement;
  }
  return nullptr;
}

bool AdsBase::AdAvailable(const std::string& placementId) {
  AdsPlacementBase* placement = GetPlacement(placementId);
  return placement && placement->Ready();
}

void AdsBase::StopAds(const std::string& placementId) {
  if (AdsPlacementBase* placement = GetPlacement(placementId)) placement->Stop();
}

void AdsBase::ShowAds(const std::string& placementId, const engine::Event<bool>& action) {
  AdsPlacementBase* placement = GetPlacement(placementId);
  if (!placement) return action(false);
  SenAnalytics("video_ads_available", placement, placement->Ready() ? "available" : "not available");

  // Keeps its own copy of action, since the answer may come after ShowAds has returned and the
  // reference is gone.
  const auto handle = [this, placement, waiting = action](const std::string& id, bool result) mutable {
    OnAdsComplete(id, result);
    if (waiting.IsEmpty()) return;
    // Empties waiting before the call, so a second answer, even one from within the callback,
    // stops at the check above. A request without a callback stops there too, and isn't reported
    // as watched or canceled.
    std::exchange(waiting, {}).CallGuarded(result);
    // The result isn't tested: a canceled rewarded advert resets the timer as well.
    if (placement->type == AdType::Rewarded)
      ExtensionsBase::Reaction(StaticType::UI, Message::ResetADSTimer, {this});
    SenAnalytics("video_ads_watch", placement, result ? "watched" : "canceled");
  };
  // Must be set before Show, which may answer at once. It is assigned, not added, so the latest
  // request's handler is the one that counts.
  placement->OnAdsComplete = {this, handle};
  if (engine::Client::Current().Of<engine::Device>().isEditor) return;

  if (placement->Ready()) SenAnalytics("video_ads_started", placement, "started");
  // Called even when the placement isn't ready; just the "started" report depends on that.
  placement->Show({object});
}

void AdsBase::SenAnalytics(const std::string& eventName, AdsPlacementBase* placement,
                           const std::string& result) {
  auto* data = New<Dictionary>();
  data->Set("placement", placement->placementId);
  data->Set("result", result);
  data->Set("ad_type", engine::ToText(placement->type));
  data->Set("type", engine::ToText(placement->logicType));
  data->Set("connection", engine::Client::Current().Of<engine::Device>().hasInternet ? 1 : 0);
  AnalyticsBase::Report(eventName, data);
}

void AdsBase::Describe(engine::Type& type) {
  type.Field("iOSId", &AdsBase::iOSId);
  type.Field("androidId", &AdsBase::androidId);
  type.Field("debug", &AdsBase::debug);
  type.Field("placementsList", &AdsBase::placementsList);
}
ENGINE_TYPE(AdsBase)

}  // namespace Morvik
