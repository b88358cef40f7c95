/*
 * Each frame reads how long the advert price still asks to wait, and swaps cover, offer and the
 * time text when the whole second changes. A missing price is looked up again each frame until the
 * cars give one; without it nothing is left to wait for.
 */
#include "projects/traffic/screens/pieces/AdvertWait.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "economy/prices/ReferencePriceAds.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/traffic/data/cars/ReferenceUnitTraffic.h"

namespace Morvik {

void AdvertWait::EachFrame() {
  if (!price) {
    auto* cars = ExtensionsBase::GetRefs<ReferenceUnitsTraffic>(ReferenceType::Units);
    if (cars) price = cars->priceAds;
  }
  const double left = price ? price->requirement->Left() : 0;
  // Rounded up, so 0.2 seconds left still count as 1 and the offer comes back only at zero. A
  // negative rest counts as 0.
  const auto seconds = static_cast<int64_t>(std::max(std::ceil(left), 0.0));
  if (seconds == shown_) return;
  shown_ = seconds;
  ExtensionMethods::SafeSetGOstate(cover, seconds > 0);
  ExtensionMethods::SafeSetGOstate(offer, seconds == 0);
  ExtensionMethods::SafeSetText(time, ExtensionMethods::ToTime(seconds));
}

void AdvertWait::Describe(engine::Type& type) {
  type.Field("cover", &AdvertWait::cover);
  type.Field("offer", &AdvertWait::offer);
  type.Field("time", &AdvertWait::time);
}
ENGINE_TYPE(AdvertWait)

}  // namespace Morvik
