/*
 * Covers an offer while its advert price makes the player wait, and shows the time left. Follow
 * takes the price and listens to its resource, whose changes run Update; this starts CountDown
 * anew or uncovers the offer. Both set the look through Show, which calls ended when a wait is
 * over.
 */
#include "screens/pieces/AdvertWait.h"

#include <cmath>
#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void AdvertWait::Follow(ReferencePriceAds* price) {
  const auto start = [this] { return price_ ? price_->requirement->DataResource() : nullptr; };
  // The handler is removed while price_ is still the old price; after the assignment start() would
  // give the new one's resource.
  if (DataResource* last = start()) last->OnChangedItem.Remove(this, &AdvertWait::Update);
  price_ = price;
  // An advert that is watched begins the next wait, whoever has asked for it.
  if (DataResource* next = start()) next->OnChangedItem.Add(this, &AdvertWait::Update);
  Update();
}

bool AdvertWait::IsOn() const {
  if (!price_) return false;
  return needsAdvert ? !price_->Check(Payer(), 1) : !price_->requirement->Check(Payer());
}

void AdvertWait::Update() {
  // The old count stops first, so that two of them never write the same text.
  countDown_.Stop();
  // With needsAdvert the count runs on even while the offer is open, as an advert may cease to be
  // available.
  if (IsOn() || needsAdvert) {
    Start(CountDown(), &countDown_);
  } else {
    Show(false);
  }
}

void AdvertWait::Show(bool isOn) {
  ExtensionMethods::SafeSetGOstate(cover, isOn);
  ExtensionMethods::SafeSetGOstate(offer, !isOn);
  // price_ needs no test of its own: isOn comes from IsOn() or is false, and IsOn() is false
  // without a price.
  const bool counts = isOn && price_->requirement->Left() > 0;
  if (!counts && !offerKey.empty())
    ExtensionMethods::SafeSetText(text, ExtensionMethods::Translate(offerKey));
  // Only the change from on to off calls ended, and wasOn_ already has the new state by then, so
  // showing the offer again doesn't repeat it.
  if (std::exchange(wasOn_, isOn) && !isOn) ended();
}

Routine AdvertWait::CountDown() {
  while (IsOn() || needsAdvert) {
    Show(IsOn());
    const double left = price_ ? price_->requirement->Left() : 0;
    if (left <= 0) {
      co_await RealSeconds(1);  // nobody tells when there is an advert again
      continue;
    }
    const std::string time = ExtensionMethods::ToTime(std::ceil(left));
    // In the text of waitKey {0} is the time and {1} the translated offerKey; without a waitKey
    // the time stands alone.
    const std::string format = waitKey.empty() ? "{0}" : ExtensionMethods::Translate(waitKey);
    ExtensionMethods::SafeSetText(text,
                                  engine::Text::Format(format, time, ExtensionMethods::Translate(offerKey)));
    // With 12.3 seconds left the text is made for 13, and the wait of 0.3 seconds ends as 12 is
    // due.
    co_await RealSeconds(static_cast<float>(left - std::floor(left)));  // until the time changes
  }
  Show(false);
}

void AdvertWait::Describe(engine::Type& type) {
  type.Field("cover", &AdvertWait::cover);
  type.Field("offer", &AdvertWait::offer);
  type.Field("text", &AdvertWait::text);
  type.Field("needsAdvert", &AdvertWait::needsAdvert);
  type.Field("waitKey", &AdvertWait::waitKey);
  type.Field("offerKey", &AdvertWait::offerKey);
}
ENGINE_TYPE(AdvertWait)

}  // namespace Morvik
