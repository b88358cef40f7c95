/*
 * Decides whether an interstitial may be shown, and shows it by paying its price. ShowADS goes
 * through the build, the price, the frequency and the delay, in that order, then pays and reports
 * the request to analytics. Check isn't a mere question: it counts the request and, when it
 * passes, restarts the delay.
 */
#include "services/ads/interstitials/InterstitialAdsHelper.h"

#include "data/profile/IProfileCommon.h"
#include "data/requirements/RequirementTimeResource.h"
#include "data/values/DataLong.h"
#include "economy/prices/ReferencePriceAds.h"
#include "engine/objects/Type.h"
#include "services/ads/AdsContainer.h"
#include "services/analytics/AnalyticsBase.h"

namespace Morvik {

namespace {

constexpr int64_t usualDelay = 45;  // seconds

}  // namespace

bool InterstitialAdsHelper::BannerEnabled() {
  auto* record = bannerEnabled.GetData<DataLong>();
  // A missing record counts as switched off, like 0.
  return record && record->Value() > 0;
}

bool InterstitialAdsHelper::Check(const std::string& placement) {
  // While disabled, requests aren't counted. One that the delay refuses below has been counted
  // already: with every third due, a refused third request means waiting for the sixth.
  if (!enabled || !frequence.Check(placement)) return false;
  auto* delay = seconds.GetData<DataLong>();
  // A stored 0 is overwritten with 45, so 0 can't be used to switch the delay off.
  if (delay && delay->Value() == 0) delay->Set(usualDelay);
  timeDelay->seconds = delay ? delay->Value() : usualDelay;
  if (!timeDelay->Check(BehaviourBase::Payer())) return false;
  UpdateTimer();
  return true;
}

bool InterstitialAdsHelper::ShowADS(const std::string& placement) {
  IPayer* payer = BehaviourBase::Payer();
  // Check has to come last because of its side effects; earlier, it would count requests that the
  // build or the price refuses anyway.
  if (AdsContainer::IsCheatBuild() || !priceBattleCompleteAds->Check(payer, 1) || !Check(placement))
    return false;
  if (!priceBattleCompleteAds->Pay(payer, {}, 1)) return false;
  auto* data = New<Dictionary>();
  data->Set("ad_type", "Interstitial");
  data->Set("placement", priceBattleCompleteAds->placementId + "_" + placement);
  AnalyticsBase::Report("video_ads_requested", data);
  engine::Log::Warning("Show Ads all checks!");
  return true;
}

void InterstitialAdsHelper::IncrementTimer(double delta) {
  timeDelay->Increment(BehaviourBase::Payer(), delta);
}

void InterstitialAdsHelper::UpdateTimer() { timeDelay->Update(BehaviourBase::Payer()); }

void InterstitialAdsHelper::Describe(engine::Type& type) {
  type.Field("frequence", &InterstitialAdsHelper::frequence);
  type.Field("bannerEnabled", &InterstitialAdsHelper::bannerEnabled);
  type.Field("seconds", &InterstitialAdsHelper::seconds);
  type.Field("timeDelay", &InterstitialAdsHelper::timeDelay);
  type.Field("priceBattleCompleteAds", &InterstitialAdsHelper::priceBattleCompleteAds);
  type.Field("enabled", &InterstitialAdsHelper::enabled);
}
ENGINE_TYPE(InterstitialAdsHelper)

}  // namespace Morvik
