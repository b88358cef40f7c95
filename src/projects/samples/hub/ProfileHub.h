#pragma once

#include "data/profile/ProfileBase.h"
#include "economy/offers/DataAction.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "economy/tutorials/DataTutorials.h"
#include "online/leaderboards/DataTop.h"

namespace Morvik::Samples {

// The player of the hub: what every profile has, the offers of the shop, the presents and the tournament.
class ProfileHub : public ProfileBase {
 public:
  Ref<DataTutorials> tutorials = Own<DataTutorials>("tutorials");
  Ref<DataActions> actions = Own<DataActions>("actions");
  Ref<DataRewardsCounter> rewardsCounter = Own<DataRewardsCounter>("rewardsCounter");
  Ref<DataTops> tops = Own<DataTops>("tops");
};

}  // namespace Morvik::Samples
