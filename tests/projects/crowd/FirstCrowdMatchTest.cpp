#include "online/players/IPlayerBase.h"
#include "tests/projects/crowd/CrowdMatch.h"
#include "tests/projects/crowd/MediocreLeader.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunLength.h"

namespace Morvik {
namespace {

// The match of a newcomer who reads first what he is to do, on the real maps with all their people.
class FirstCrowdMatch : public testing::TestWithParam<const char*> {
 protected:
  static constexpr int32_t crowds = 10;

  struct Match {
    explicit Match(uint64_t seed) : client({.project = GetParam(), .seed = seed}) {
      RunUntil(client, "the crowd stands in the hub",
               [] { return !CrowdMatch::Game()->CurrentObjects().empty(); });
      client.Run(0.3);
      BehaviourBase::UI()->Reaction(Message::ToBattle, {});
      RunUntil(client, "nine other crowds are there",
               [] { return CrowdMatch::Game()->GetPlayer(crowds - 1); });
    }

    engine::ExpectedTraces traces{crowdTraces};
    TestClient client;
  };
};

TEST_P(FirstCrowdMatch, StartsEachCrowdFarFromTheOthers) {
  const Match match(1);
  std::vector<engine::Vector3> places;
  for (int32_t team = 0; team < crowds; team++) {
    places.push_back(As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(team))->transform->Position());
  }
  for (size_t i = 0; i < places.size(); i++) {
    for (size_t j = 0; j < i; j++) EXPECT_GT(places[i].DistanceTo(places[j]), 40) << i << " and " << j;
  }
}

// Single matches may go otherwise.
TEST_P(FirstCrowdMatch, GivesTimeToReadAndIsNotDecidedAfterAMinute) {
  const int matches = engine::RunLength(1, 40);
  int beaten = 0, fallen = 0, watched = 0;
  for (int seed = 1; seed <= matches; seed++) {
    Match match(static_cast<uint64_t>(seed));
    const Ref<PlayerCrowd> mine = CrowdMatch::Mine();
    const auto isThere = [&] { return mine && !mine->IsDead(); };
    match.client.Run(20);
    if (!isThere()) beaten++;
    if (matches == 1) break;  // the rest of the minute takes long with the sanitizers
    match.client.Run(40);
    if (!isThere()) continue;  // his match is over
    watched++;
    for (int32_t team = 0; team < crowds; team++) fallen += !CrowdMatch::Game()->GetPlayer(team);
    EXPECT_GT(CrowdMatch::Bots()->CountOf(-1), 0);
  }
  EXPECT_LE(beaten, matches / 20);
  EXPECT_LE(fallen, 4 * watched);
  RecordProperty("beaten", beaten);
  if (watched > 0) RecordProperty("crowds left", std::to_string(crowds - 1.0 * fallen / watched));
}

// As few of his matches are won as they may be: he should have won one of the first four.
TEST_P(FirstCrowdMatch, IsWonNowAndThenByABeginner) {
  const int matches = engine::RunLength(1, 12);
  int wins = 0;
  for (int seed = 1; seed <= matches; seed++) {
    Match match(static_cast<uint64_t>(seed));
    const MessageRecorder messages(StaticType::UI);
    MediocreLeader leader;
    const float start = engine::Client::Current().clock.Now();
    while (messages.Count(Message::GamePhase) == 0) {
      leader.Update();
      match.client.Run(0.1);
      if (matches > 1 || engine::Client::Current().clock.Now() < start + 15) continue;
      // The rest takes long with the sanitizers.
      ASSERT_TRUE(CrowdMatch::Mine());
      EXPECT_GT(CrowdMatch::Mine()->Power(), 4);
      return;
    }
    match.client.Run(0.5);
    const auto results = messages.Last(Message::RequestPage).Get<std::vector<Ref<IPlayerBase>>>();
    ASSERT_EQ(results.size(), static_cast<size_t>(crowds));
    wins += results.front()->IsMine();
  }
  EXPECT_GE(wins, matches / 4);
  RecordProperty("wins", wins);
}

INSTANTIATE_TEST_SUITE_P(, FirstCrowdMatch, testing::Values("crowd", "corvandel"),
                         [](const auto& info) { return std::string(info.param); });

}  // namespace
}  // namespace Morvik
