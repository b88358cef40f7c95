#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/prices/ReferencePriceResource.h"

namespace Morvik {

// The kind of a slot of the board. There is one, "slots.usual".
class ReferenceSlot : public Reference {};

// The limits of the board and of its track, and what collecting the offline earnings costs.
class ReferenceSlots : public ReferenceCollectionOf<ReferenceSlot, ReferenceType::Slots> {
 public:
  int64_t maxSlots = 15;
  int64_t maxSpawns = 10;  // places on the track
  // Seconds of absence that count at most, before the bonus Reduction.
  int64_t offlineEarningsClamp = 7200;
  // Doubles the offline earnings.
  Ref<ReferencePriceAds> offLineEarningAdsPrice;
  // Triples them.
  Ref<ReferencePriceResource> offLineEarningGemsPrice;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
