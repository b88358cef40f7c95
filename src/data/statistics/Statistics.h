#pragma once

#include <vector>

#include "core/services/PlainService.h"
#include "data/statistics/IStatistics.h"
#include "data/statistics/StatisticItem.h"

namespace Morvik {

enum class BattleResult : int32_t;

// The rows of the local player's match in a shooter, fed by messages and handed on with Result. It has no
// stats by player: a scene that needs those holds Stats instead.
class Statistics : public PlainService, public virtual IStatistics {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Statistics; }
  std::string Description() override;
  void Reaction(Message message, const Params& parameters) override;

  // Adds to a row, or replaces its value; a new row stands last.
  void AddNewItem(StatisticParameter parameter, float value, bool addition);
  // Completes the rows: accuracy, battle, victory, and the duration in place of the start.
  void CalculateResultParameters(BattleResult result);
  void Clear() { itemsList_.clear(); }
  // The whole part of a row's value, whoever the player.
  int32_t GetItem(const std::string& playerId, StatisticParameter parameter, int32_t missing);

  // Each of these raises an exception.
  void IncrementStat(const std::string&, const std::string&, double) override { Refuse(); }
  void SetStat(const std::string&, const std::string&, double) override { Refuse(); }
  void ClearStats(const std::string&) override { Refuse(); }
  void ClearStats() override { Refuse(); }
  double GetStat(const std::string&, const std::string&, double) override { Refuse(); }
  IPrice* GetReward(const std::string&, ReferenceType, const std::string&) override { Refuse(); }
  IPrice* GetReward(const std::string&, ReferenceGetter*) override { Refuse(); }
  std::vector<Ref<IPrice>> GetRewards(const std::string&, std::vector<ReferenceGetter>&) override {
    Refuse();
  }
  std::vector<Ref<IPrice>> GetStats(const std::string&) override { Refuse(); }

 protected:
  void WhenStarted() override;

 private:
  [[noreturn]] static void Refuse();
  StatisticItem* Find(StatisticParameter parameter);

  std::vector<Ref<StatisticItem>> itemsList_;
};

}  // namespace Morvik
