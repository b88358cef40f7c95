/*
 * Reads and writes the reward of an offer, with its icon under a key of its own.
 */
#include "economy/offers/ReferenceActionBase.h"

namespace Morvik {

void ReferenceActionBase::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  if (keys.IsReading()) {
    // The reward has to exist before the icon is read, which goes straight into it.
    reward = New<ReferenceRewardUniversal>(keys.Inner("reward"));
    keys("rewardIcon", reward->icon);
  } else {
    keys("reward", reward);
    keys.Write("rewardIcon", reward ? reward->Icon() : "");
  }
}

void ReferenceActionBase::Describe(engine::Type& type) {
  type.Field("requirement", &ReferenceActionBase::requirement);
  type.Field("reward", &ReferenceActionBase::reward);
}
ENGINE_TYPE(ReferenceActionBase)

}  // namespace Morvik
