/*
 * Leads from the player's best unit to the settings for its level, and from there to the ids of
 * the units they name. The collections of references are looked up once, on construction, but the
 * best unit is sought on every call, so the answers follow the player's progress.
 */
#include "projects/merge/data/units/ReferenceSettingsLevelHelper.h"

#include "core/services/ExtensionsBase.h"
#include "projects/merge/data/units/DataUnitMerge.h"

namespace Morvik {

ReferenceSettingsLevelHelper::ReferenceSettingsLevelHelper()
    : units_(ExtensionsBase::GetRefs<ReferenceUnits>(ReferenceType::Units)),
      settingsUnitsLevels_(
          ExtensionsBase::GetRefs<ReferenceSettingsUnitLevels>(ReferenceType::LevelSettings)) {}

ReferenceSettingsUnitLevel* ReferenceSettingsLevelHelper::CurrentSettings() {
  auto* known = ExtensionsBase::GetDatas<DataUnitsMerge>(ReferenceType::Units);
  DataUnitMerge* best = known ? known->CurrentUnit() : nullptr;
  // Before the first unit, -1 is asked for; with no entry for it, OfLevel falls back to level 1.
  return settingsUnitsLevels_->OfLevel(best ? best->UnitLevel() : -1);
}

std::string ReferenceSettingsLevelHelper::MaxUnitId() { return IdOfLevel(CurrentSettings()->maxUnitLevel); }

std::string ReferenceSettingsLevelHelper::CurrentFastBuyUnitId() {
  return IdOfLevel(CurrentSettings()->fastBuyLevel);
}

std::string ReferenceSettingsLevelHelper::IdOfLevel(int64_t level) {
  ReferenceUnit* unit = units_->OfLevel(level);
  return unit ? unit->Id() : "";
}

}  // namespace Morvik
