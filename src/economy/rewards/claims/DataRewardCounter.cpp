/*
 * Walks the player through a chain of rewards. The position lives in a separate long, which is
 * found through the reference on first use; Get reads the reward there and then moves the position
 * on.
 */
#include "economy/rewards/claims/DataRewardCounter.h"

#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "engine/maths/Maths.h"

namespace Morvik {

DataLong* DataRewardCounter::Position() {
  // Looked up again on each call until it is found, then kept.
  if (!counter_ && Reference())
    counter_ = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, Reference()->dataCounterId);
  return counter_;
}

int32_t DataRewardCounter::Counter() {
  DataLong* counter = Position();
  return counter ? engine::Maths::ToInt32(counter->AmountValue()) : 0;
}

void DataRewardCounter::SetCounter(int32_t position) {
  if (DataLong* counter = Position()) counter->Set(int64_t{position});
}

ReferenceRewardUniversal* DataRewardCounter::Current() {
  ReferenceRewardCounter* chain = Reference();
  const int32_t position = Counter();
  // A finished chain stands one past its end, so that has to count as no reward.
  if (!chain || position < 0 || position >= std::ssize(chain->rewards->items)) return nullptr;
  return chain->rewards->items[position];
}

ReferenceRewardUniversal* DataRewardCounter::Get() {
  ReferenceRewardUniversal* reward = Current();
  if (!reward) return nullptr;
  SetCounter(Counter() + 1);
  // In a chain of 3, claiming at 2 moves to 3, where nothing is left, and so back to 0. Without
  // autoCycle it stays at 3 until it is set back.
  if (Reference()->autoCycle && !Current()) SetCounter(0);
  return reward;
}

double DataRewardCounter::GetAmount(IPayer* payer) {
  ReferenceRewardUniversal* reward = Current();
  return reward ? reward->GetAmount(payer, 1) : 0;
}

void DataRewardCounter::Reset(IPayer* payer) {
  Data::Reset(payer);
  SetCounter(0);
  Send();
}

bool DataRewardCounter::Reward(IPrice*, IPayer*, int64_t) {
  Send();
  return true;
}

}  // namespace Morvik
