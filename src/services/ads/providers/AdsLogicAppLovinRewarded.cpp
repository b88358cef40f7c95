#include "services/ads/providers/AdsLogicAppLovinRewarded.h"

namespace Morvik {

void AdsLogicAppLovinRewarded::OnEvent(engine::AdvertEvent event, bool isOwn) {
  using engine::AdvertEvent;
  // A request that its own network never answered must not be paid by another placement's video.
  if (event == AdvertEvent::Rewarded && isOwn) callback(true);
  if (event == AdvertEvent::Hidden || event == AdvertEvent::DisplayFailed) callback(false);
  if (event == AdvertEvent::LoadFailed) {
    LoadAnew();
  } else if (event != AdvertEvent::Loaded) {
    TryToLoad(1);
  }
}

}  // namespace Morvik
