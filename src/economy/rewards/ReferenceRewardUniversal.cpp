/*
 * Grants a reward through the payer's own record, which receives the reward itself and applies it.
 * A multiplication is turned into the gain it brings, so that it can be added like other amounts.
 */
#include "economy/rewards/ReferenceRewardUniversal.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "data/profile/IPayer.h"
#include "data/records/DataCollection.h"

namespace Morvik {

double ReferenceRewardUniversal::GetAmount(IPayer* payer, int64_t count) {
  if (rewardType != RRUType::Multiplication) return ReferencePrice::GetAmount(payer, count);
  const double balance = Balance();
  // A balance of 200 times 1.5 gains 200 * 0.5 = 100; times 1 gains nothing.
  const double gain = balance * (amount - 1);
  DebugTools::Log(DebugSubject::DEV1, "AMOUNT {0} {1} {2}", balance, amount, gain);
  return gain;
}

void ReferenceRewardUniversal::Do(IPayer* payer, const engine::Event<bool>& callback, int64_t count) {
  // A named reward takes over the whole grant, and this one's own record isn't touched.
  if (ReferencePrice* named = NamedPrice()) return named->Do(payer, callback, count);
  DataCollection* records = payer ? payer->DoGetDatas(ResourceType()) : nullptr;
  if (Morvik::Data* record = records ? records->Find(ResourceId()) : nullptr) {
    record->Reward(this, payer, count);
  } else {
    DebugTools::Error(DebugSubject::DEV1, "Resource {0}:{1} is null!!!", ResourceType(), ResourceId());
  }
}

void ReferenceRewardUniversal::PayTimes(IPayer* payer, bool result, int32_t count) {
  // A failed payment doesn't stop the ones after it.
  for (int32_t i = 0; result && i < count; i++) Pay(payer, {}, 1);
}

void ReferenceRewardUniversal::Describe(engine::Type& type) {
  type.Stored("rewardType", &ReferenceRewardUniversal::rewardType);
}
ENGINE_TYPE(ReferenceRewardUniversal)

bool ReferenceRewardsUniversal::Pay(IPayer* payer) {
  // Those granted before a failure stay granted; an empty collection gives true.
  return std::ranges::all_of(items, [&](ReferencePrice* reward) { return reward->Pay(payer, {}, 1); });
}

ENGINE_TYPE(ReferenceRewardsUniversal)

}  // namespace Morvik
