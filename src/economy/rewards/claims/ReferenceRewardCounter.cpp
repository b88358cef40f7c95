/*
 * Describes a chain of rewards to the engine and adds the id of its position counter to the stored
 * keys.
 */
#include "economy/rewards/claims/ReferenceRewardCounter.h"

namespace Morvik {

void ReferenceRewardCounter::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  // The stored key differs from the field's name; renaming it would lose the id in existing data.
  keys("rewardId", dataCounterId);
}

void ReferenceRewardCounter::Describe(engine::Type& type) {
  type.Field("autoCycle", &ReferenceRewardCounter::autoCycle);
  type.Stored("rewards", &ReferenceRewardCounter::rewards);
  type.Field("requirement", &ReferenceRewardCounter::requirement);
  type.Field("adsPrice", &ReferenceRewardCounter::adsPrice);
  type.Field("dataCounterId", &ReferenceRewardCounter::dataCounterId);
}
ENGINE_TYPE(ReferenceRewardCounter)
ENGINE_TYPE(ReferenceRewardsCounter)

}  // namespace Morvik
