/*
 * Reports true when its own unit is displayed, and tries to load after other events of its kind,
 * whichever unit they concern.
 */
#include "services/ads/providers/AdsLogicAppLovinInterstitial.h"

namespace Morvik {

void AdsLogicAppLovinInterstitial::OnEvent(engine::AdvertEvent event, bool isOwn) {
  using engine::AdvertEvent;
  if (event == AdvertEvent::Displayed && isOwn) callback(true);
  if (event != AdvertEvent::Loaded && event != AdvertEvent::Clicked && event != AdvertEvent::RevenuePaid)
    TryToLoad(1);
}

}  // namespace Morvik
