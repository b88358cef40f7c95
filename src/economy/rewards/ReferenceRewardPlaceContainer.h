#pragma once

#include "economy/rewards/ReferenceRewardPlace.h"

namespace Morvik {

// The rewards of a ranking, under an id.
class ReferenceRewardPlaceContainer : public ReferenceBase {
 public:
  Ref<ReferenceRewardsPlace> rewards;

  ReferenceRewardsPlace* Rewards() const { return rewards; }

  static void Describe(engine::Type& type);
};

class ReferenceRewardsPlaceContainer
    : public ReferenceCollectionOf<ReferenceRewardPlaceContainer, ReferenceType::RewardsPlace> {};

}  // namespace Morvik
