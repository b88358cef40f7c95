/*
 * Creates the unit's banner when the placement subscribes, shows it after a pause and hides it on
 * Stop. Show and Stop share show_, so a repeated Show, or a Stop with no Show before it, does
 * nothing.
 */
#include "services/ads/providers/AdsLogicAppLovinBanner.h"

#include "core/routines/ICoroutines.h"
#include "core/services/BehaviourBase.h"
#include "engine/outside/adverts/Adverts.h"

namespace Morvik {

void AdsLogicAppLovinBanner::Subscribe() {
  engine::Adverts::Current().CreateBanner(platformId, placementId, engine::Color{1, 1, 1, 1});
}

void AdsLogicAppLovinBanner::Show(const Params&) {
  ICoroutines* routines = BehaviourBase::Coroutines();
  if (routines && !std::exchange(show_, true)) routines->StartStaticCoroutine(this, Appear(), &appearing_);
}

Routine AdsLogicAppLovinBanner::Appear() {
  co_await Seconds(1);
  engine::Adverts::Current().ShowBanner(platformId, true);
}

// The pending routine is stopped first, else a banner asked for less than a second ago would
// appear after it was hidden.
void AdsLogicAppLovinBanner::Stop() {
  if (!std::exchange(show_, false)) return;
  appearing_.Stop();
  engine::Adverts::Current().ShowBanner(platformId, false);
}

}  // namespace Morvik
