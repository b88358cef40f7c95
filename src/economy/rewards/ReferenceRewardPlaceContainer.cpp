/*
 * Describes the rewards of a container to the engine and registers both the container and its
 * collection.
 */
#include "economy/rewards/ReferenceRewardPlaceContainer.h"

namespace Morvik {

void ReferenceRewardPlaceContainer::Describe(engine::Type& type) {
  type.Field("rewards", &ReferenceRewardPlaceContainer::rewards);
}
ENGINE_TYPE(ReferenceRewardPlaceContainer)
ENGINE_TYPE(ReferenceRewardsPlaceContainer)

}  // namespace Morvik
