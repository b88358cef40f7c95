#pragma once

#include "services/ads/providers/AdsLogicAppLovinFullScreen.h"

namespace Morvik {

// An interstitial: it counts as watched as soon as it is on the screen.
class AdsLogicAppLovinInterstitial : public AdsLogicAppLovinFullScreen {
 public:
  using AdsLogicAppLovinFullScreen::AdsLogicAppLovinFullScreen;

 protected:
  engine::AdvertKind Kind() override { return engine::AdvertKind::Interstitial; }
  void OnEvent(engine::AdvertEvent event, bool isOwn) override;
};

}  // namespace Morvik
