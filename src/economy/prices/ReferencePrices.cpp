/*
 * Builds a mixed list of prices from stored data and pays them in list order.
 */
#include "economy/prices/ReferencePrices.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/services/ExtensionsBase.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/prices/ReferencePriceResource.h"
#include "economy/rewards/ReferenceRewardResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"

namespace Morvik {

// Two reward kinds are accepted beside the prices. A kind outside these four is logged and gives
// null, even one that has a price class, such as "price.card".
IReference* ReferencePrices::CreateItem(Dictionary* dictionary) {
  const std::string kind = ExtensionsBase::Extract<std::string>(dictionary, "priceType");
  if (kind == "price.resource") return New<ReferencePriceResource>(dictionary);
  if (kind == "price.ads") return New<ReferencePriceAds>(dictionary);
  if (kind == "reward.resource") return New<ReferenceRewardResource>(dictionary);
  if (kind == "reward.universal") return New<ReferenceRewardUniversal>(dictionary);
  DebugTools::Error(DebugSubject::DEV1, "Try create price '{0}'! Result: {1}", kind, "");
  return nullptr;
}

bool ReferencePrices::Pay(IPayer* payer) {
  // Stops at the first false, so the order of the items decides what has been paid by then. An
  // empty list counts as paid, and an advert counts once it has begun.
  return std::ranges::all_of(items, [&](ReferencePrice* price) { return price->Pay(payer, {}, 1); });
}

ENGINE_TYPE(ReferencePrices)

}  // namespace Morvik
