#include "economy/rewards/ReferenceRewardCard.h"

namespace Morvik {

void ReferenceRewardCard::Keys(RecordKeys& keys) {
  ReferencePrice::Keys(keys);
  keys("rewards", rewards);
}

void ReferenceRewardCard::Describe(engine::Type& type) {
  type.Field("rewards", &ReferenceRewardCard::rewards);
  type.Field("count", &ReferenceRewardCard::count);
}
ENGINE_TYPE(ReferenceRewardCard)
ENGINE_TYPE(ReferenceRewardCards)

}  // namespace Morvik
