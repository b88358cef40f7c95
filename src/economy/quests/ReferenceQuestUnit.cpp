/*
 * Follows the record of one unit and reports how many of it the player owns. The record is looked
 * up on first use and shared by the name, the watching and the check.
 */
#include "economy/quests/ReferenceQuestUnit.h"

#include "core/services/ExtensionsBase.h"
#include "data/records/Data.h"
#include "economy/quests/IDataUnitMerge.h"

namespace Morvik {

Data* ReferenceQuestUnit::Unit() {
  if (!dataUnit_) dataUnit_ = ExtensionsBase::GetData<Morvik::Data>(ReferenceType::Units, unitId);
  return dataUnit_;
}

std::string ReferenceQuestUnit::Name() {
  auto* unit = As<IDataUnitMerge>(Unit());
  return NameWithTarget(unit ? unit->UnitLevel() : 0);
}

void ReferenceQuestUnit::Init(IPayer* payer) {
  Watch(Unit());
  Check();
  ReferenceQuest::Init(payer);
}

void ReferenceQuestUnit::Check() {
  // A record that is absent or isn't an IDataUnitMerge leaves the amount alone, but the base check
  // still runs.
  if (auto* unit = As<IDataUnitMerge>(Unit())) Reach(static_cast<double>(unit->OwnNumber()));
  ReferenceQuest::Check();
}

void ReferenceQuestUnit::Describe(engine::Type& type) { type.Stored("unitId", &ReferenceQuestUnit::unitId); }

ENGINE_TYPE(ReferenceQuestUnit)

}  // namespace Morvik
