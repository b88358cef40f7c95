/*
 * Finds a bonus summary by its setting name, through a map that the first call builds from the
 * described list.
 */
#include "projects/merge/data/profile/SummaryInfoDunmarrows.h"

#include "core/debug/DebugTools.h"
#include "engine/objects/Type.h"

namespace Morvik {

DataBonusSummary* SummaryInfoDunmarrows::GetSummary(SettingName settingName) {
  if (!dictionary_) {
    dictionary_.emplace();
    for (DataBonusSummary* one : summary) {
      // Runs once for each summary, since later calls find the map already built.
      one->Init();
      dictionary_->set(one->settingName, one);
    }
  }
  if (const Ref<DataBonusSummary>* found = dictionary_->find(settingName)) return *found;
  // An unknown name is logged and answered with null.
  DebugTools::Error(this, DebugSubject::DEV1, "Summary '{0}' was not found!", settingName);
  return nullptr;
}

void SummaryInfoDunmarrows::Describe(engine::Type& type) {
  type.Field("summary", &SummaryInfoDunmarrows::summary);
}
ENGINE_TYPE(SummaryInfoDunmarrows)

}  // namespace Morvik
