#include "economy/rewards/claims/ReferenceRewardCounter.h"

namespace Morvik {

void ReferenceRewardCounter::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  keys("rewardId", dataCounterId);
  keys("rewards", rewards);
}

void ReferenceRewardCounter::Describe(engine::Type& type) {
  type.Field("autoCycle", &ReferenceRewardCounter::autoCycle);
  type.Field("rewards", &ReferenceRewardCounter::rewards);
  type.Field("requirement", &ReferenceRewardCounter::requirement);
  type.Field("adsPrice", &ReferenceRewardCounter::adsPrice);
  type.Field("dataCounterId", &ReferenceRewardCounter::dataCounterId);
}
ENGINE_TYPE(ReferenceRewardCounter)
ENGINE_TYPE(ReferenceRewardsCounter)

}  // namespace Morvik
