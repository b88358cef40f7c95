#pragma once

#include "data/references/ReferenceCollection.h"
#include "data/requirements/RequirementTimeResource.h"
#include "economy/prices/ReferencePriceAds.h"
#include "engine/maths/Vector2.h"

namespace Morvik {

// The settings of the farm: a collection without records.
class ReferenceFarm : public ReferenceCollection {
 public:
  // After so many seconds away, the game begins with what the farm has earned.
  int64_t idleResultWindowDeltaTime = 3600;
  // Begins when the sixth plot is planted.
  Ref<RequirementTimeResource> timeMarketOpens = New<RequirementTimeResource>();
  // The cooldown of the offer to double what was earned while away.
  Ref<RequirementTimeResource> timeDailyDouble = New<RequirementTimeResource>();
  Ref<RequirementTimeResource> timeRateUs = New<RequirementTimeResource>();
  // Each step of the chain lengthens it.
  Ref<RequirementTimeResource> timeChainAds = New<RequirementTimeResource>();
  // Until the place of a collected quest has a new one.
  Ref<RequirementTimeResource> timeQuest1 = New<RequirementTimeResource>();
  Ref<RequirementTimeResource> timeQuest2 = New<RequirementTimeResource>();
  Ref<RequirementTimeResource> timeQuest3 = New<RequirementTimeResource>();
  // Adverts: for a market that is still closed, and for twice the gold.
  Ref<ReferencePriceAds> marketPrice = New<ReferencePriceAds>();
  Ref<ReferencePriceAds> dailyDoublePrice = New<ReferencePriceAds>();
  Ref<ReferencePriceAds> siloDoublePrice = New<ReferencePriceAds>();
  // Seconds that each step adds to the chain's timer.
  int64_t chainAdsAddition = 10800;
  // Planted plots that the market asks for.
  int64_t marketOpensAt = 6;
  // In per cent for each collection.
  double expChanceDelta = 0.1f;
  double boxChanceDelta = 0.001f;
  // The gold of a season that gives no seed yet, what the first one takes beyond that, and how much more each
  // further one takes.
  double seedsStartSum = 1e9;
  double seedsDelta = 1e8;
  double seedsFirst = 1e8;
  // Of the painted farm, in units of the canvas.
  engine::Vector2 backgroundSize;

  ReferenceFarm() { type = ReferenceType::Farm; }

  References& Items() override { return none_; }
  void Save(const References&) override {}
  // Raises NotImplemented.
  IReference* CreateItem(Dictionary* dictionary) override;

  static void Describe(engine::Type& type);

 private:
  void CheckContent(engine::Faults& faults);

  References none_;
};

}  // namespace Morvik
