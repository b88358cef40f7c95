#pragma once

#include <string>

#include "services/ads/interstitials/InterstitialFrequenceSystem.h"

namespace Morvik {

class ReferencePriceAds;
class RequirementTimeResource;

// The gate of the interstitials: not with every request, and never two soon after each other.
class InterstitialAdsHelper : public engine::Object {
 public:
  InterstitialFrequenceSystem frequence;
  ReferenceGetter bannerEnabled{ReferenceType::Longs, "longs.ads.banner.enabled"};
  ReferenceGetter seconds{ReferenceType::Longs,
                          "longs.ads.interstitial.delay"};  // the least time between two
  Ref<RequirementTimeResource> timeDelay;                   // keeps when the last one passed
  Ref<ReferencePriceAds> priceBattleCompleteAds;            // to pay it shows the advert
  bool enabled = true;

  bool BannerEnabled();
  // Counts the request, and begins the delay anew when it passes.
  virtual bool Check(const std::string& placement);
  // The whole gate; true when an advert was asked for.
  virtual bool ShowADS(const std::string& placement);
  // Puts the beginning of the delay off by so many seconds; and to now.
  void IncrementTimer(double delta);
  void UpdateTimer();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
