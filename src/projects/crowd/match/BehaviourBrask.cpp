/*
 * Looks the table of units up on each call, so nothing is kept here.
 */
#include "projects/crowd/match/BehaviourBrask.h"

#include "core/services/ExtensionsBase.h"
#include "projects/crowd/data/objects/DataUnitCrowd.h"

namespace Morvik {

DataUnitsCrowd* BehaviourBrask::DataUnits() {
  return ExtensionsBase::GetDatas<DataUnitsCrowd>(ReferenceType::Units);
}

}  // namespace Morvik
