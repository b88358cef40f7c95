/*
 * Takes an advert as payment. Check wants the cooldown over and an advert ready, Do shows it, and
 * the price's own resource follows only after a full view.
 */
#include "economy/prices/ReferencePriceAds.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IPayer.h"
#include "services/ads/IADS.h"

namespace Morvik {

std::string ReferencePriceAds::GetAmountString(IPayer*) { return ExtensionMethods::Translate(amountText); }

bool ReferencePriceAds::Check(IPayer* payer, int64_t) {
  IADS* ads = OptionalServices::AdsManager();
  return requirement->Check(payer) && ads && ads->AdAvailable(placementId);
}

bool ReferencePriceAds::Pay(IPayer* payer, const engine::Event<bool>& callback, int64_t count) {
  // A refusal by the base is passed to the callback here, so a caller that waits for it gets an
  // answer.
  if (ReferencePrice::Pay(payer, callback, count)) return true;
  callback(false);
  return false;
}

void ReferencePriceAds::Do(IPayer* payer, const engine::Event<bool>& callback, int64_t) {
  IADS* ads = OptionalServices::AdsManager();
  if (!ads) return callback(false);
  // The cooldown is updated before the advert starts, so one that is closed early counts too.
  requirement->Update(payer);
  // The advert ends later, so the payer is held by a link and tested again. The caller hears
  // first; the base gets an empty callback, which keeps the answer from coming twice.
  const auto onShown = [this, callback, viewer = Link<IPayer>(payer)](bool watched) {
    callback(watched);
    if (watched && viewer) ReferencePrice::Do(viewer, {}, 1);
  };
  ads->ShowAds(placementId, {this, onShown});
}

void ReferencePriceAds::Describe(engine::Type& type) {
  type.Stored("placementId", &ReferencePriceAds::placementId);
  type.Stored("requirement", &ReferencePriceAds::requirement);
  type.Stored("amountText", &ReferencePriceAds::amountText);
}
ENGINE_TYPE(ReferencePriceAds)

}  // namespace Morvik
