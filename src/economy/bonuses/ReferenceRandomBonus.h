#pragma once

#include <string>

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/requirements/RequirementTimeResource.h"
#include "data/requirements/RequirementUserLevel.h"
#include "data/stats/Settings.h"
#include "economy/bonuses/RandomBonusType.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/prices/ReferencePriceResource.h"

namespace Morvik {

// An offer that turns up now and then: golden boxes, or the boost of earnings.
class ReferenceRandomBonus : public Reference {
 public:
  RandomBonusType bonusType = RandomBonusType::Earning;
  int64_t weight = 1;
  int64_t showTime = 15;
  Ref<RequirementUserLevel> requirement;
  Ref<ReferencePriceResource> price;
  Ref<ReferencePriceAds> adsPrice;
  // Text keys.
  std::string text = "label_golden_box_exclaim";
  std::string info = "x4";
  std::string title = "label_golden_box";
  // Count: the number of golden boxes.
  Ref<Settings> settings;

  // One of its two prices.
  ReferencePrice* PriceOf(bool ads) const;
  // Queues the boxes; the boost is bought from its own record.
  void Activate();

  static void Describe(engine::Type& type);
};

class ReferenceRandomBonuses
    : public ReferenceCollectionOf<ReferenceRandomBonus, ReferenceType::RandomBonuses> {
 public:
  // Seconds before an offer: anything between its bounds.
  Ref<Clamper> period = New<Clamper>(0.0f, 90.0f, 120.0f);
  // How long an offer stands once it was opened.
  Ref<RequirementTimeResource> timeBonus = New<RequirementTimeResource>();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
