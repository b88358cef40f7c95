/*
 * Pays a time warp by passing its seconds to the plots for their income, and then counts the use.
 */
#include "projects/farm/data/warps/DataTimeWarpFarm.h"

#include "core/services/ExtensionsBase.h"
#include "projects/farm/data/plots/DataSlotsFarm.h"

namespace Morvik {

bool DataTimeWarpFarm::Reward(IPrice*, IPayer*, int64_t) {
  if (auto* plots = ExtensionsBase::GetDatas<DataSlotsFarm>(ReferenceType::Slots))
    plots->TimeWarpIncome(Reference()->reward->seconds);
  CountUse();
  return true;
}

}  // namespace Morvik
