#pragma once

#include "data/references/Reference.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/rewards/ReferenceRewardUniversal.h"

namespace Morvik {

// A chain of rewards that are claimed one after another, such as those of the daily bonus.
class ReferenceRewardCounter : public Reference {
 public:
  // It begins again after the last one.
  bool autoCycle = true;
  Ref<ReferenceRewardsUniversal> rewards = New<ReferenceRewardsUniversal>();
  // The wait between two claims.
  Ref<RequirementTimeResource> requirement;
  Ref<ReferencePriceAds> adsPrice;
  // Of the long that keeps the player's position.
  std::string dataCounterId;

  bool AutoCycle() const { return autoCycle; }
  ReferenceRewardsUniversal* Rewards() const { return rewards; }
  RequirementTimeResource* Requirement() const { return requirement; }
  ReferencePriceAds* ADSPrice() const { return adsPrice; }
  const std::string& DataCounterId() const { return dataCounterId; }
  void SetDataCounterId(const std::string& value) { dataCounterId = value; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceRewardsCounter
    : public ReferenceCollectionOf<ReferenceRewardCounter, ReferenceType::RewardsCounter> {};

}  // namespace Morvik
