#pragma once

#include <vector>

#include "core/services/StaticBehaviour.h"
#include "economy/bonuses/DataBonusSummary.h"
#include "economy/bonuses/ISummaryInfo.h"
#include "engine/objects/Map.h"

namespace Morvik {

// What the farm's bonuses add up to: Weight, Earning and Accelerate.
class SummaryInfoFarm : public StaticBehaviour, public virtual ISummaryInfo {
 public:
  // Of two for the same stat the later one counts.
  std::vector<Ref<DataBonusSummary>> summary;

  Morvik::StaticType StaticType() override { return StaticType::SummaryInfo; }
  // From the first call on, the summaries follow their records.
  const engine::Map<SettingName, Ref<DataBonusSummary>>& Dictionary();
  DataBonusSummary* GetSummary(SettingName name) override;

  static void Describe(engine::Type& type);

 private:
  engine::Map<SettingName, Ref<DataBonusSummary>> dictionary_;
};

}  // namespace Morvik
