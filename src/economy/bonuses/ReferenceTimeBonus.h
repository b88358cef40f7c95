#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "data/stats/Settings.h"
#include "economy/bonuses/BonusClass.h"
#include "economy/bonuses/ReferenceBonus.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/prices/ReferencePriceResource.h"

namespace Morvik {

// A boost that the player buys for a time, which also runs while the game is closed.
class ReferenceTimeBonus : public ReferenceBonus {
 public:
  Ref<ReferencePriceResource> price;
  Ref<ReferencePriceAds> adsPrice;
  // Duration: the seconds that a purchase adds, and as its maximum the most that may be left. The other stats
  // are what the boost gives.
  Ref<Settings> settings = New<Settings>();

  static void Describe(engine::Type& type);
};

class ReferenceTimeBonuses : public ReferenceCollectionOf<ReferenceTimeBonus, ReferenceType::TimeBonuses> {};

// One that says what kind of pickup it is.
class ReferenceTimeBonusClass : public ReferenceTimeBonus {
 public:
  BonusClass bonusClass = BonusClass::None;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
