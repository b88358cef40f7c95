/*
 * Builds the waiting text for an advert price whose requirement isn't met yet, and hands back the
 * other text in the remaining cases.
 */
#include "economy/prices/AdvertRefusal.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/BehaviourBase.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/ReferencePriceAds.h"
#include "engine/objects/Text.h"

namespace Morvik {

std::string AdvertRefusal(IPrice* price, const std::string& otherwise) {
  const auto* advert = As<ReferencePriceAds>(price);
  if (!advert || advert->requirement->Check(BehaviourBase::Payer())) return otherwise;
  // Rounded up, so that 0.2 left shows as 1 and not as 0.
  return engine::Text::Format(ExtensionMethods::Translate("caption_ads_wait"),
                              ExtensionMethods::ToTimeFull(std::ceil(advert->requirement->Left())));
}

}  // namespace Morvik
