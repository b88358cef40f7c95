#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/outside/backend/store/Transaction.h"

namespace engine::store {

// The players' statistics, and their order by each. Of equal values, the one reached first is ahead.
class Leaderboards {
 public:
  // In the statistic's current version. Refuses a statistic that the title doesn't list.
  static void Set(Transaction& call, const std::string& player, const std::string& statistic, int32_t value);
  static Map<std::string, int32_t> StatisticsOf(Transaction& call, const std::string& player);
  // Up to `count` rows with the caller in their middle. One who has no value sees the first rows of the
  // current version, and none of a version that he asks for by number.
  static LeaderboardResult AroundCaller(Transaction& call, const std::string& statistic, int32_t count,
                                        std::optional<int64_t> version);

 private:
  static int64_t CurrentVersion(Transaction& call, const std::string& statistic);
};

}  // namespace engine::store
