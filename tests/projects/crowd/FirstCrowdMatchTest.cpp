#include <algorithm>
#include <limits>

#include "online/players/IPlayerBase.h"
#include "projects/crowd/match/BattleNotice.h"
#include "tests/projects/crowd/CrowdMatch.h"
#include "tests/projects/crowd/MediocreLeader.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunLength.h"
#include "units/spawning/IRespawnController.h"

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

  // Of the spawn points that are so near to a place.
  static engine::Vector3 FarthestStart(const engine::Vector3& place, float distance) {
    const auto starts = BehaviourBase::RespawnController()->GetNear(-1, place, distance, 1000);
    if (!starts || starts->empty()) return place;
    const auto farthest = std::ranges::max_element(
        *starts, {}, [&](const auto& one) { return one->Position().DistanceTo(place); });
    return (*farthest)->Position();
  }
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
      EXPECT_GT(CrowdMatch::Mine()->People(), 4);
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

// Some others come in between. So a single chase that fails is no fault yet.
TEST_P(FirstCrowdMatch, LetsABeginnerCatchMostOfTheWeakerCrowds) {
  constexpr float away = 30, patience = 20;
  const int chases = engine::RunLength(4, 18), enough = engine::RunLength(1, 14);
  int caught = 0;
  for (int seed = 1; seed <= chases && caught < enough; seed++) {
    Match match(static_cast<uint64_t>(seed));
    match.client.Run(6);  // the shields are over
    const Ref<PlayerCrowd> prey = As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(1 + seed % (crowds - 1)));
    const engine::Vector3 place = prey->transform->Position();
    const engine::Vector3 start = FarthestStart(place, away);
    As<TopDownPController>(CrowdMatch::Mine()->Controller())->PutAt(start);
    CrowdMatch::Bots()->SpawnBots(start, 0, 40);
    CrowdMatch::Bots()->SpawnBots(place, prey->Team(), 12);
    match.client.Run(1.5);
    const auto isCaught = [&] { return !prey || prey->IsDead(); };
    MediocreLeader leader;
    leader.Hunt(prey);
    const float end = engine::Client::Current().clock.Now() + patience;
    while (!isCaught() && engine::Client::Current().clock.Now() < end) {
      leader.Update();
      match.client.Run(0.1);
    }
    caught += isCaught();
  }
  EXPECT_GE(caught, enough);
}

// He runs straight into crowds of all sizes. What their sign says a moment before holds: both still gather
// people then, and some others come in between.
TEST_P(FirstCrowdMatch, WinsTheFightsThatTheSignsPromise) {
  constexpr float away = 25, close = 14, patience = 10;
  const std::vector<float> shares =
      engine::RunLength(0, 1) ? std::vector{0.3f, 0.5f, 0.6f, 0.7f, 0.8f, 0.9f, 1.0f} : std::vector{0.6f};
  int promised = 0, won = 0;
  for (int seed = 2; seed <= engine::RunLength(3, 9); seed++) {
    for (const float share : shares) {
      Match match(static_cast<uint64_t>(seed));
      match.client.Run(6);  // the shields are over
      const int32_t ours = seed % 2 == 0 ? 100 : 40;
      const Ref<PlayerCrowd> mine = CrowdMatch::Mine();
      const Ref<PlayerCrowd> other = As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(1 + seed % (crowds - 1)));
      const engine::Vector3 place = other->transform->Position();
      const engine::Vector3 start = FarthestStart(place, away);
      As<TopDownPController>(mine->Controller())->PutAt(start);
      CrowdMatch::Bots()->SpawnBots(start, 0, ours - mine->People());
      const auto theirs = static_cast<int32_t>(share * static_cast<float>(ours));
      CrowdMatch::Bots()->SpawnBots(place, other->Team(), std::max(0, theirs - other->People()));
      match.client.Run(1);
      const auto isOver = [&] { return !mine || mine->IsDead() || !other || other->IsDead(); };
      MediocreLeader leader;
      leader.Hunt(other);
      const auto run = [&](const auto& isEnough) {
        const float end = engine::Client::Current().clock.Now() + patience;
        while (!isOver() && !isEnough() && engine::Client::Current().clock.Now() < end) {
          leader.Update();
          match.client.Run(0.1);
        }
      };
      run([&] { return mine->transform->Position().DistanceTo(other->transform->Position()) < close; });
      if (isOver()) continue;
      const auto stakes = BattleNotice::StakesOf(mine, other);
      run([] { return false; });
      if (!isOver() || stakes == BattleNotice::Stakes::Even || stakes == BattleNotice::Stakes::Danger)
        continue;
      promised++;
      won += mine && !mine->IsDead();
    }
  }
  EXPECT_GT(promised, 0);
  EXPECT_GE(20 * won, 19 * promised) << won << " of " << promised;
  RecordProperty("won", std::to_string(won) + " of " + std::to_string(promised));
}

INSTANTIATE_TEST_SUITE_P(, FirstCrowdMatch, testing::Values("crowd", "corvandel"),
                         [](const auto& info) { return std::string(info.param); });

}  // namespace
}  // namespace Morvik
