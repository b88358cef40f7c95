/*
 * Keeps a selection flag on each character and remembers the team chosen last. SetCurrent writes
 * the flags within one team and then that team, which GetCurrent falls back on for -1. The saved
 * form carries the team next to the records, and Create raises the characters whose upgrade is
 * over while it counts them for TakeOfflineUpgrades.
 */
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"

namespace Morvik {

DataUnitsSkelvane::Characters DataUnitsSkelvane::GetByTeam(int64_t team) {
  Characters found;
  for (Data* item : ItemsSorted()) {
    auto* unit = As<DataUnitSkelvane>(item);
    if (team == -1 || unit->Reference()->team == team) found.push_back(unit);
  }
  return found;
}

DataUnitSkelvane* DataUnitsSkelvane::GetCurrent(int64_t team) {
  const Characters side = GetByTeam(team == -1 ? team_ : team);
  for (DataUnitSkelvane* unit : side) {
    if (unit->IsCurrent()) return unit;
  }
  return side.empty() ? nullptr : side.front().Get();
}

void DataUnitsSkelvane::SetCurrent(DataUnitSkelvane* unit) {
  const int64_t team = unit ? unit->Reference()->team : -1;
  // Walks only the unit's own team, so the other side keeps its selection. For null the team is
  // -1, which matches everyone, and nobody equals null, so every flag is cleared.
  for (DataUnitSkelvane* other : GetByTeam(team)) other->SetCurrent(other == unit);
  if (unit) SetTeam(team);
}

void DataUnitsSkelvane::SetTeam(int64_t team) {
  // exchange returns the former team, so choosing the same side again marks no change.
  if (std::exchange(team_, team) != team) SetChanged(true);
}

DataUnitSkelvane* DataUnitsSkelvane::GetRandom(const Characters& inScene) {
  return As<DataUnitSkelvane>(DataSelectableObjects::GetRandom({inScene.begin(), inScene.end()}));
}

DataUnitSkelvane* DataUnitsSkelvane::GetRandomAvailable(IPayer* payer) {
  Characters owned = ItemsOf<DataUnitSkelvane>();
  std::erase_if(owned, [&](DataUnitSkelvane* unit) { return !unit->Available(payer); });
  return ExtensionMethods::RandomElement(owned);
}

// The saved form

Data* DataUnitsSkelvane::Create(engine::Dictionary* dictionary) {
  auto* unit = New<DataUnitSkelvane>(dictionary);
  if (unit->IsUpgradeOver()) {
    unit->RaiseLevel();
    offlineUpgrades_++;
  }
  return unit;
}

void DataUnitsSkelvane::Load(engine::Dictionary* dictionary) {
  DataSelectableObjects::Load(dictionary);
  team_ = ExtensionsBase::Extract<int64_t>(dictionary, "team");
}

engine::Dictionary* DataUnitsSkelvane::Serialize() {
  engine::Dictionary* dictionary = DataCollection::Serialize();
  dictionary->Set("team", team_);
  return dictionary;
}

}  // namespace Morvik
