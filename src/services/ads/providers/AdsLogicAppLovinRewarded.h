#pragma once

#include "services/ads/providers/AdsLogicAppLovinFullScreen.h"

namespace Morvik {

// A rewarded video. One that is watched reports true, and then false like any that closes.
class AdsLogicAppLovinRewarded : public AdsLogicAppLovinFullScreen {
 public:
  using AdsLogicAppLovinFullScreen::AdsLogicAppLovinFullScreen;

 protected:
  engine::AdvertKind Kind() override { return engine::AdvertKind::Rewarded; }
  void OnEvent(engine::AdvertEvent event, bool isOwn) override;
};

}  // namespace Morvik
