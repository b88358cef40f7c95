/*
 * Ties a feature to the unit whose level its requirement names. While Show is false, a change of
 * that unit's item is passed on as a change of the feature. Whether the feature is open isn't
 * kept: Opened works it out on each call from the requirement and the units obtained so far.
 */
#include "projects/merge/data/progress/DataFeatureMerge.h"

#include <algorithm>

#include "core/services/ExtensionsBase.h"
#include "data/requirements/RequirementUnitLevel.h"
#include "engine/objects/Type.h"
#include "projects/merge/data/units/DataUnitMerge.h"

namespace Morvik {

ENGINE_TYPE(ReferenceFeaturesMerge)

void DataFeatureMerge::Subscribe() {
  auto* units = ExtensionsBase::GetDatas<DataUnitsMerge>(ReferenceType::Units);
  DataUnitMerge* unit = units ? units->OfLevel(Reference()->requirement->unitLevel) : nullptr;
  if (!unit) return;
  // Without this, a second Subscribe would make one change of the unit arrive twice.
  unit->OnChangedItem.RemoveAll(this);
  unit->OnChangedItem.Add(this, &DataFeatureMerge::OnChangedUnit);
}

void DataFeatureMerge::OnChangedUnit() {
  if (!Show()) Send();
}

bool DataFeatureMerge::Opened(IPayer* payer) {
  RequirementUnitLevel* requirement = Reference()->requirement;
  auto* units = ExtensionsBase::GetDatas<DataUnitsMerge>(ReferenceType::Units);
  // An upgrade may have passed over the unit itself.
  return requirement->Check(payer) && units &&
         std::ranges::any_of(units->ItemsOf<DataUnitMerge>(), [&](DataUnitMerge* unit) {
           // For a required level of 5, having obtained a unit of level 6 is enough, even if level
           // 5 was skipped.
           return unit->OwnNumber() > 0 && unit->UnitLevel() >= requirement->unitLevel;
         });
}

}  // namespace Morvik
