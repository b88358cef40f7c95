#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/services/IStatic.h"

namespace Morvik {

class IPrice;
class ReferenceGetter;
enum class ReferenceType : int32_t;

// Counts what happens in a match: numbers by the player's id and the stat's id.
class IStatistics : public virtual IStatic {
 public:
  virtual void IncrementStat(const std::string& playerId, const std::string& stat, double delta) = 0;
  virtual void SetStat(const std::string& playerId, const std::string& stat, double value) = 0;
  // Of one player, and of all.
  virtual void ClearStats(const std::string& playerId) = 0;
  virtual void ClearStats() = 0;
  // 0 when it was never counted; `value` has no effect.
  virtual double GetStat(const std::string& playerId, const std::string& stat, double value) = 0;
  // A reward computed from the player's stats. For a player without any: none, or an empty reward by getter.
  virtual IPrice* GetReward(const std::string& playerId, ReferenceType type, const std::string& rewardId) = 0;
  virtual IPrice* GetReward(const std::string& playerId, ReferenceGetter* reward) = 0;
  virtual std::vector<Ref<IPrice>> GetRewards(const std::string& playerId,
                                              std::vector<ReferenceGetter>& rewards) = 0;
  // One reward for each stat of the player, with its value as the amount.
  virtual std::vector<Ref<IPrice>> GetStats(const std::string& playerId) = 0;
};

}  // namespace Morvik
