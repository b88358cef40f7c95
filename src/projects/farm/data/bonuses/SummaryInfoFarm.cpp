/*
 * Finds the summary of a stat in a map that is built from the list on first use.
 */
#include "projects/farm/data/bonuses/SummaryInfoFarm.h"

#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

const engine::Map<SettingName, Ref<DataBonusSummary>>& SummaryInfoFarm::Dictionary() {
  // Once filled, the map is returned as it is: Init isn't run again, and later changes to the list
  // aren't picked up.
  if (!dictionary_.empty()) return dictionary_;
  for (DataBonusSummary* one : summary) {
    one->Init();
    dictionary_.set(one->settingName, one);
  }
  return dictionary_;
}

DataBonusSummary* SummaryInfoFarm::GetSummary(SettingName name) {
  if (const Ref<DataBonusSummary>* found = Dictionary().find(name)) return *found;
  engine::Log::Error(engine::Text::Format("Summary '{0}' was not found!", engine::ToText(name)));
  return nullptr;
}

void SummaryInfoFarm::Describe(engine::Type& type) { type.Field("summary", &SummaryInfoFarm::summary); }

ENGINE_TYPE(SummaryInfoFarm)

}  // namespace Morvik
