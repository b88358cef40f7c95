/*
 * Stores the tuning for one level of the best unit and draws the contents of boxes from its two
 * tables. The tables pass through TableKeys as lists of rows, inside the Keys call that handles
 * the rest of the record. The collection finds entries by level through a map that it fills on
 * first use.
 */
#include "projects/merge/data/units/ReferenceSettingsUnitLevel.h"

#include "core/services/ExtensionsBase.h"
#include "economy/rewards/WeightedPick.h"
#include "engine/objects/Type.h"

namespace Morvik {

namespace {

// The entries that there are read in place: a stored table neither lengthens nor shortens one.
void TableKeys(RecordKeys& keys, const char* key, std::vector<Ref<CaseItemGenerationSettings>>& table) {
  if (!keys.IsReading()) {
    auto* rows = New<engine::List>();
    for (CaseItemGenerationSettings* row : table) rows->values.push_back(row->Serialize());
    return keys.Write(key, rows);
  }
  // When the key is missing the loop doesn't run, and the table keeps the rows it has.
  auto* rows = ExtensionsBase::Extract<engine::List>(keys.dictionary, key);
  // With three rows in the table, five stored ones fill just those three, and two stored ones
  // leave the third as it was.
  for (size_t i = 0; rows && i < std::min(rows->values.size(), table.size()); i++) {
    table[i]->Deserealize(As<engine::Dictionary>(rows->values[i].Get<engine::Object>()));
  }
}

}  // namespace

CaseItemGenerationSettings* ReferenceSettingsUnitLevel::Generate(bool gold) {
  const auto& table = gold ? casesGold : casesUsual;
  std::vector<float> weights;
  // The weights keep the order of the rows, so the index drawn from them fits the table. Weights 1
  // and 3 make the second row three times as likely as the first.
  for (CaseItemGenerationSettings* row : table) weights.push_back(static_cast<float>(row->weight));
  return table.empty() ? nullptr : table[WeightedPick(weights)].Get();
}

void ReferenceSettingsUnitLevel::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  TableKeys(keys, "casesGold", casesGold);
  TableKeys(keys, "casesUsual", casesUsual);
}

void ReferenceSettingsUnitLevel::Describe(engine::Type& type) {
  type.Stored("maxUnitLevel", &ReferenceSettingsUnitLevel::maxUnitLevel);
  type.Field("casesUsual", &ReferenceSettingsUnitLevel::casesUsual);
  type.Field("casesGold", &ReferenceSettingsUnitLevel::casesGold);
  type.Stored("usualTimer", &ReferenceSettingsUnitLevel::usualTimer);
  type.Stored("fastBuyLevel", &ReferenceSettingsUnitLevel::fastBuyLevel);
  type.Field("generatorActive", &ReferenceSettingsUnitLevel::generatorActive);
  type.Field("randomBonusActive", &ReferenceSettingsUnitLevel::randomBonusActive);
}
ENGINE_TYPE(ReferenceSettingsUnitLevel)

const engine::Map<int64_t, Ref<ReferenceSettingsUnitLevel>>& ReferenceSettingsUnitLevels::ItemsByLevel() {
  if (itemsByLevel_.empty()) {
    for (ReferenceSettingsUnitLevel* entry : items) itemsByLevel_.set(entry->maxUnitLevel, entry);
  }
  return itemsByLevel_;
}

ReferenceSettingsUnitLevel* ReferenceSettingsUnitLevels::OfLevel(int64_t level) {
  const Ref<ReferenceSettingsUnitLevel>* entry = ItemsByLevel().find(level);
  // The fallback is level 1, not the nearest lower level: with entries for 1 and 5, level 7 gets
  // that of 1. The result is null only when level 1 is missing too.
  if (!entry) entry = ItemsByLevel().find(1);
  return entry ? entry->Get() : nullptr;
}
ENGINE_TYPE(ReferenceSettingsUnitLevels)

}  // namespace Morvik
