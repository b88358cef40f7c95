#pragma once

#include <vector>

#include "core/services/PlainService.h"
#include "data/statistics/AwardParameter.h"
#include "data/statistics/IAwards.h"
#include "data/statistics/StatisticItem.h"

namespace Morvik {

// Turns the rows of a shooter's match into experience and credits.
class Awards : public PlainService, public virtual IAwards {
 public:
  using Rows = std::vector<Ref<StatisticItem>>;

  // Of two for the same statistic the first counts.
  std::vector<AwardParameter> awards;

  Morvik::StaticType StaticType() override { return StaticType::Awards; }
  void Reaction(Message message, const Params& parameters) override;
  // What a unit of it earns; none when it earns nothing.
  const AwardParameter* Find(StatisticParameter parameter) const;
  // Credits the shooter's profile, where there is one, and adds the two totals as rows.
  Rows CalculateResultParams(Rows rows);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
