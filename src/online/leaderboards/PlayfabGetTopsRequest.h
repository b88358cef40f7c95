#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "engine/objects/Map.h"
#include "engine/outside/backend/BackendResults.h"
#include "online/backend/PlayFabRequestBase.h"

namespace Morvik {

class DataTop;

// Reads every leaderboard around the player, and from then on sends his scores as they change.
class PlayfabGetTopsRequest : public PlayFabRequestBase {
 public:
  PlayfabGetTopsRequest(float timer, bool requestLeaderBoardsAfterSend, int32_t topResultsCount)
      : timer_(timer),
        requestLeaderBoardsAfterSend_(requestLeaderBoardsAfterSend),
        topResultsCount_(topResultsCount) {}

  std::string RequestName() override { return "GetTops"; }
  void Do() override;
  // For the next request to take over, or at the end. The scores that wait are sent at once.
  void StopSending();

  void GetTopRequest(const std::string& name);
  // Within `timer` seconds of the last one it waits, and then sends the score of that moment.
  void SendScoreToTop(const std::string& topId, double value, bool splitByPow);

  void OnSetTopSuccess(const engine::Done&);
  void OnGetTopSuccess(const engine::LeaderboardResult& result);
  void OnGetTopSuccessLastVersion(const engine::LeaderboardResult& result);
  static void FillTop(DataTop* dataTop, const std::vector<engine::LeaderboardEntry>& entries);

 private:
  using SentScore = std::pair<double, double>;  // with the end of the tournament in which it counts

  void Upload(const std::string& topId, double value, bool splitByPow);
  Routine UploadLater(std::string topId, float seconds);
  void Remind(DataTop* dataTop);

  const float timer_;
  const bool requestLeaderBoardsAfterSend_;
  const int32_t topResultsCount_;
  bool sheduled_ = false;
  engine::Map<std::string, float> lastUpdates_;  // game time, by statistic
  engine::Map<std::string, double> lastScores_;  // as the backend has them
  engine::Map<std::string, SentScore> sent_;
  std::set<std::string> waiting_;
  engine::Map<std::string, int64_t>
      currentVersions_;  // of the statistics whose finished version is asked for
};

}  // namespace Morvik
