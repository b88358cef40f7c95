/*
 * Picks the logic that fits the placement's network and kind of advert, and forwards each call to
 * it. The logic is made by the first call that needs it, even Ready or Stop. Its results return
 * through HandleShowResult to OnAdsComplete, under the placement's own name.
 */
#include "services/ads/providers/AdsPlacementBase.h"

#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "services/ads/inactive/AdsLogicIronSource.h"
#include "services/ads/providers/AdsLogicAppLovinBanner.h"
#include "services/ads/providers/AdsLogicAppLovinInterstitial.h"
#include "services/ads/providers/AdsLogicAppLovinRewarded.h"

namespace Morvik {

// Subscribe runs once for each logic, since Logic returns the stored one from then on.
template <class T>
AdsLogicId* AdsPlacementBase::Make(const std::string& unit) {
  logic_ = New<T>(placementId, unit, engine::Event<bool>(this, &AdsPlacementBase::HandleShowResult));
  logic_->Subscribe();
  return logic_;
}

AdsLogicId* AdsPlacementBase::Logic() {
  // This comes before the stored logic, so a placement switched off acts as if it had none, and
  // gets the same one back when switched on.
  if (!available) return nullptr;
  // Changes to the ids, type or logicType have no effect after this point.
  if (logic_) return logic_;
  if (logicType == AdsLogicType::AppLovin) {
    const bool isAndroid =
        engine::Client::Current().Of<engine::Device>().platform == engine::Platform::Android;
    const std::string& unit = isAndroid ? androidId : iosId;
    if (type == AdType::Rewarded) return Make<AdsLogicAppLovinRewarded>(unit);
    if (type == AdType::Interstitial) return Make<AdsLogicAppLovinInterstitial>(unit);
    if (type == AdType::Banner) return Make<AdsLogicAppLovinBanner>(unit);
  } else if (logicType == AdsLogicType::IronSource) {
    // IronSource is given the placement's name as its unit; androidId and iosId are not used.
    if (type == AdType::Rewarded) return Make<AdsLogicIronSourceRewarded>(placementId);
    if (type == AdType::Interstitial) return Make<AdsLogicIronSourceInterstial>(placementId);
  }
  return nullptr;
}

bool AdsPlacementBase::Ready() { return Logic() && logic_->Ready(); }

void AdsPlacementBase::Load(const Params& parameters) {
  if (Logic()) logic_->Load(parameters);
}

void AdsPlacementBase::Show(const Params& parameters) {
  // With no logic the request still gets its answer, a false, at once.
  Logic() ? logic_->Show(parameters) : HandleShowResult(false);
}

void AdsPlacementBase::Stop() {
  if (Logic()) logic_->Stop();
}

void AdsPlacementBase::Describe(engine::Type& type) {
  type.Field("placementId", &AdsPlacementBase::placementId);
  type.Field("androidId", &AdsPlacementBase::androidId);
  type.Field("iosId", &AdsPlacementBase::iosId);
  type.Field("type", &AdsPlacementBase::type);
  type.Field("available", &AdsPlacementBase::available);
  type.Field("logicType", &AdsPlacementBase::logicType);
}
ENGINE_TYPE(AdsPlacementBase)

}  // namespace Morvik
