/*
 * Pays rewards for a place and finds the one that belongs to it, first by exact place, then by
 * range.
 */
#include "economy/rewards/ReferenceRewardPlace.h"

namespace Morvik {

bool ReferenceRewardPlace::Get(IPayer* payer, const engine::Event<bool>&) {
  // Paid at once, without using the callback that Get received.
  Pay(payer, {}, 1);
  return true;
}

void ReferenceRewardPlace::Describe(engine::Type& type) {
  type.Stored("place", &ReferenceRewardPlace::place);
  type.Stored("maxPlace", &ReferenceRewardPlace::maxPlace);
  type.Stored("priceAds", &ReferenceRewardPlace::priceAds);
}
ENGINE_TYPE(ReferenceRewardPlace)

const engine::Map<int64_t, Ref<ReferenceRewardPlace>>& ReferenceRewardsPlace::ItemsByPlace() {
  // Filled at the first lookup and then kept, so items added later aren't found by exact place.
  if (itemsByPlace_.empty()) {
    for (ReferenceRewardPlace* reward : items) itemsByPlace_.set(reward->place, reward);
  }
  return itemsByPlace_;
}

ReferenceRewardPlace* ReferenceRewardsPlace::GetByPlace(int64_t place) {
  // An exact place wins over a range: with rewards for 2 to 10 and for 5, place 5 gets its own and
  // 6 the range's. Where ranges overlap, the first in the list wins.
  if (const Ref<ReferenceRewardPlace>* reward = ItemsByPlace().find(place)) return *reward;
  for (ReferenceRewardPlace* reward : items) {
    if (reward->place <= place && place <= reward->maxPlace) return reward;
  }
  return nullptr;
}

ENGINE_TYPE(ReferenceRewardsPlace)

}  // namespace Morvik
