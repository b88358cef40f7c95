#pragma once

#include "core/services/StaticBehaviour.h"
#include "data/stats/SettingName.h"
#include "economy/bonuses/DataBonusSummary.h"
#include "economy/bonuses/ISummaryInfo.h"

namespace Morvik {

// What the player's bonuses add up to, for each stat that has a summary.
class SummaryInfoDunmarrows : public StaticBehaviour, public virtual ISummaryInfo {
 public:
  std::vector<Ref<DataBonusSummary>> summary;

  Morvik::StaticType StaticType() override { return StaticType::SummaryInfo; }
  DataBonusSummary* GetSummary(SettingName settingName) override;

  static void Describe(engine::Type& type);

 private:
  std::optional<engine::Map<SettingName, Ref<DataBonusSummary>>> dictionary_;
};

}  // namespace Morvik
