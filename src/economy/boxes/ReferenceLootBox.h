#pragma once

#include "data/references/Reference.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/prices/ReferencePriceResource.h"
#include "economy/rewards/ReferenceRewardWeight.h"

namespace Morvik {

// A roulette. A spin costs a price or an advert; those for adverts are limited, and come back with time.
class ReferenceLootBox : public Reference {
 public:
  Ref<ReferencePriceResource> price;
  Ref<ReferencePriceAds> adsPrice;
  Ref<ReferenceRewardsWeight> rewards;
  // One spin for an advert comes back in each of its periods, up to `maxADS`.
  Ref<RequirementTimeResource> resourceTimer;
  double maxADS = 3;
  bool instant = true;

  ReferencePriceResource* Price() const { return price; }
  ReferencePriceAds* AdsPrice() const { return adsPrice; }
  ReferenceRewardsWeight* Rewards() const { return rewards; }
  RequirementTimeResource* ResourceTimer() const { return resourceTimer; }
  double MaxADS() const { return maxADS; }

  static void Describe(engine::Type& type);
};

class ReferenceLootBoxes : public ReferenceCollectionOf<ReferenceLootBox, ReferenceType::LootBoxes> {};

}  // namespace Morvik
