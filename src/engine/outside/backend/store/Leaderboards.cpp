/*
 * Stores scores by player, statistic and version, and ranks the caller among the others. A version
 * is the number of whole reset periods since 1970, so a reset deletes nothing: once the next
 * period begins, reads and writes turn to another version. Set and StatisticsOf use the current
 * version, while AroundCaller can also show an older one.
 */
#include "engine/outside/backend/store/Leaderboards.h"

#include <algorithm>

namespace engine::store {

namespace {

constexpr int32_t mostLeaderboardRows = 100;

// 0 for a statistic that is never reset.
int64_t ResetPeriod(const Transaction& call, const std::string& statistic) {
  const int32_t* period = call.title.resetPeriods.find(statistic);
  return period ? std::max(*period, 0) : 0;
}

}  // namespace

// A new value is a new row, so that the rows' ids tell who was first.
void Leaderboards::Set(Transaction& call, const std::string& player, const std::string& statistic,
                       int32_t value) {
  if (std::ranges::count(call.title.AllStatistics(), statistic) == 0)
    throw Refusal("The title has no such statistic");
  const int64_t version = CurrentVersion(call, statistic);
  // An equal value must leave the row alone, since a replaced row gets a new id and would fall
  // behind others with the same value.
  if (call.db.Any("SELECT 1 FROM scores WHERE player = ? AND statistic = ? AND version = ? AND value = ?",
                  {player, statistic, version, value})) {
    return;
  }
  call.db.Run("REPLACE INTO scores (title, statistic, version, player, value) VALUES (?, ?, ?, ?, ?)",
              {call.title.id, statistic, version, player, value});
}

Map<std::string, int32_t> Leaderboards::StatisticsOf(Transaction& call, const std::string& player) {
  Map<std::string, int32_t> statistics;
  // One by one: a store may hold any number of others, from before they were refused.
  for (const std::string& statistic : call.title.AllStatistics()) {
    for (const Database::Row& row :
         call.db.Query("SELECT value FROM scores WHERE player = ? AND statistic = ? AND version = ?",
                       {player, statistic, CurrentVersion(call, statistic)})) {
      statistics.set(statistic, static_cast<int32_t>(row.Whole(0)));
    }
  }
  return statistics;
}

LeaderboardResult Leaderboards::AroundCaller(Transaction& call, const std::string& statistic, int32_t count,
                                             std::optional<int64_t> version) {
  const int64_t current = CurrentVersion(call, statistic);
  LeaderboardResult board{statistic, {}, version.value_or(current), {}};
  if (const int64_t period = ResetPeriod(call, statistic)) {
    // The end of the current version, even for an older board: at 1000 seconds with a period of
    // 300, the version is 3 and the reset comes at 1200.
    board.nextReset = static_cast<double>((current + 1) * period);
  }
  count = std::clamp(count, 1, mostLeaderboardRows);

  const auto own =
      call.db.Query("SELECT value, id FROM scores WHERE player = ? AND statistic = ? AND version = ?",
                    {call.caller, statistic, board.version});
  if (own.empty() && version) return board;
  int64_t first = 0;
  if (!own.empty()) {
    // The sum counts the rows ahead of the caller. Its comparison must match the ORDER BY below,
    // or the offset would miss his row.
    const Database::Row counts = call.db.Query(
        "SELECT count(*), sum(value > ?1 OR (value = ?1 AND id < ?2)) FROM scores "
        "WHERE title = ?3 AND statistic = ?4 AND version = ?5",
        {own[0].Whole(0), own[0].Whole(1), call.title.id, statistic, board.version})[0];
    const int64_t all = counts.Whole(0), ahead = counts.Whole(1);
    // Centres the caller, but moves back near the end to fill the page, and never below 0. With 10
    // rows, 8 ahead and a count of 5, min(8 - 2, 10 - 5) starts at 5; with 1 ahead it gives -1, so
    // 0.
    first = std::max<int64_t>(std::min(ahead - count / 2, all - count), 0);
  }

  for (const Database::Row& row :
       call.db.Query("SELECT player, name, value FROM scores JOIN players ON players.id = player "
                     "WHERE scores.title = ? AND statistic = ? AND version = ? ORDER BY value DESC, "
                     "scores.id LIMIT ? OFFSET ?",
                     {call.title.id, statistic, board.version, count, first})) {
    // Positions count from 0, and each row carries the player's current statistics even when the
    // board is of an older version.
    board.entries.push_back({row.Text(0), row.Text(1), static_cast<int32_t>(row.Whole(2)),
                             static_cast<int32_t>(first++), StatisticsOf(call, row.Text(0))});
  }
  return board;
}

int64_t Leaderboards::CurrentVersion(Transaction& call, const std::string& statistic) {
  const int64_t period = ResetPeriod(call, statistic);
  return period ? static_cast<int64_t>(call.now) / period : 0;
}

}  // namespace engine::store
