#pragma once

#include <string>

#include "core/services/StaticBehaviour.h"
#include "data/statistics/IStatistics.h"
#include "engine/objects/Map.h"

namespace Morvik {

// Counts the stats of each player in a match, and turns them into rewards.
class Stats : public StaticBehaviour, public virtual IStatistics {
 public:
  // By the id of the stat, in the order in which they were first counted.
  using Counts = engine::Map<std::string, double>;

  Morvik::StaticType StaticType() override { return StaticType::Statistics; }
  const engine::Map<std::string, Counts>& StatsDict() const { return stats_; }
  void IncrementStat(const std::string& playerId, const std::string& stat, double delta) override;
  void SetStat(const std::string& playerId, const std::string& stat, double value) override;
  double GetStat(const std::string& playerId, const std::string& stat, double value) override;
  // The player stays known, without stats.
  void ClearStats(const std::string& playerId) override;
  void ClearStats() override { stats_.clear(); }

  // A clone of the reward with a copy of the player's stats; none also for an id that names no such reward.
  IPrice* GetReward(const std::string& playerId, ReferenceType type, const std::string& rewardId) override;
  // A plain reward with the amount that this comes to.
  IPrice* GetReward(const std::string& playerId, ReferenceGetter* reward) override;
  std::vector<Ref<IPrice>> GetRewards(const std::string& playerId,
                                      std::vector<ReferenceGetter>& rewards) override;
  std::vector<Ref<IPrice>> GetStats(const std::string& playerId) override;

 private:
  engine::Map<std::string, Counts> stats_;
};

}  // namespace Morvik
