#pragma once

#include "data/references/ReferenceGetter.h"

namespace Morvik {

class ReferencePriceAds;

// The simple gate of the rescue games: an advert with every n-th request, or with each one for -1.
class InterstialAdsHelper : public engine::Object {
 public:
  ReferenceGetter freqAds, endsCount;
  Ref<ReferencePriceAds> priceBattleCompleteAds;

  void ShowADS();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
