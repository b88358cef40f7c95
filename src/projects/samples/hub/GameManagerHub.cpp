/*
 * Follows the pages on a mobile device and asks for adverts and the rating when the main page
 * opens. Elsewhere SetPage is ignored, and page_ stays None.
 */
#include "projects/samples/hub/GameManagerHub.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "data/records/Data.h"
#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "services/ads/RequestADSType.h"
#include "services/ads/interstitials/InterstitialCheckerBase.h"
#include "services/rateus/RateUsHelperBase.h"

namespace Morvik {

// Defined here because the header only declares InterstitialCheckerBase, and the conversion to its
// interface needs the full type.
IInterstitialChecker* GameManagerHub::InterstitialChecker() { return checker; }

void GameManagerHub::Reaction(Message message, const Params& parameters) {
  if (message != Message::SetPage || !engine::Client::Current().Of<engine::Device>().IsMobile()) return;
  // The message names only the new page, so the old one is taken out in the same step. From Shop
  // to Base, left is Shop; at the first Base it is None, and only the banner is asked for.
  const Page left = std::exchange(page_, parameters.Get<Page>());
  if (page_ != Page::Base) return;
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestADS, {"banner", RequestADSType::Banner, true});
  if (left != Page::Shop) return;
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestADS, {"common", RequestADSType::Interstitial});
  if (Data* record = bought.Data(); record && record->AmountValue() > 0) rateUs->Init(Payer(), nullptr);
}

void GameManagerHub::Describe(engine::Type& type) {
  type.Field("checker", &GameManagerHub::checker);
  type.Field("rateUs", &GameManagerHub::rateUs);
  type.Field("bought", &GameManagerHub::bought);
}
ENGINE_TYPE(GameManagerHub)

}  // namespace Morvik
