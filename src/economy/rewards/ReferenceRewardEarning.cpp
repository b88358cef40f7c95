/*
 * Works out a reward from the current earnings of a collection, so its worth changes with them.
 */
#include "economy/rewards/ReferenceRewardEarning.h"

#include "data/profile/IPayer.h"
#include "data/records/DataCollection.h"

namespace Morvik {

double ReferenceRewardEarning::GetAmount(IPayer* payer, int64_t) {
  DataCollection* earner = payer ? payer->DoGetDatas(referenceType) : nullptr;
  // At 2 per second, the default 14400 seconds give 28800. Without a payer or a collection it's 0.
  return earner ? earner->EarningPerSecond() * static_cast<double>(seconds) : 0;
}

void ReferenceRewardEarning::Describe(engine::Type& type) {
  type.Stored("seconds", &ReferenceRewardEarning::seconds);
  type.Field("referenceType", &ReferenceRewardEarning::referenceType);
}
ENGINE_TYPE(ReferenceRewardEarning)

}  // namespace Morvik
