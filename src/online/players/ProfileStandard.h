#pragma once

#include "data/profile/ProfileBase.h"
#include "economy/offers/DataAction.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "economy/tutorials/DataTutorials.h"
#include "online/leaderboards/DataTop.h"

namespace Morvik {

// A profile for a game without record classes of its own. Beside what every profile has it keeps tutorials,
// offers, presents and tournaments.
class ProfileStandard : public ProfileBase {
 public:
  Ref<DataTutorials> tutorials = Own<DataTutorials>("tutorials");
  Ref<DataActions> actions = Own<DataActions>("actions");
  Ref<DataRewardsCounter> rewardsCounter = Own<DataRewardsCounter>("rewardsCounter");
  Ref<DataTops> tops = Own<DataTops>("tops");
};

}  // namespace Morvik
