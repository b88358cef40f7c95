#pragma once

#include <vector>

#include "core/services/PlainService.h"
#include "data/statistics/IBattleRankSystem.h"

namespace Morvik {

// Counts each StatisticUpdate of frags as one. It tells FragUp [frags within the rank] and
// RankUp [rank, frags that it takes], and starts again with each level.
class BattleRankSystem : public PlainService, public virtual IBattleRankSystem {
 public:
  // The frags that each rank takes, from rank 0 on.
  std::vector<int32_t> levels;

  Morvik::StaticType StaticType() override { return StaticType::BattleRankSystem; }
  void Reaction(Message message, const Params& parameters) override;
  int32_t GetData() override;
  // All frags with which the current rank is passed.
  int32_t Summ();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  void CountFrag();

  int32_t currentLevel_ = 0;
  int32_t currentFrags_ = 0;
};

}  // namespace Morvik
