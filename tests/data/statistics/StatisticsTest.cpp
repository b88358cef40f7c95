/*
 * Follows numbers from the messages of a match to the rows, ranks and per-player counters made
 * from them. Statistics gathers the updates, and the result rows are read from what Awards sends
 * in answer; the other tests drive one component each through messages or frames. Which updates
 * count depends on those before them, such as the game phase, so the steps can't be reordered.
 */
#include "data/statistics/Statistics.h"

#include "data/statistics/Awards.h"
#include "data/statistics/BattleRankSystem.h"
#include "data/statistics/DistanceCalculator.h"
#include "data/statistics/StatValueChanger.h"
#include "data/statistics/Stats.h"
#include "engine/objects/Text.h"
#include "screens/hud/BattleResult.h"
#include "tests/data/Player.h"
#include "tests/support/MessageRecorder.h"

namespace Morvik {

namespace {

using testing::ElementsAre;

TEST(Statistics, AMatchIsCountedAndPaidOut) {
  TestClient client;
  client.Make(
      R"({"Statistics": {}, "Awards": {"awards": [["", "Accuracy", 2, 1], ["", "Time", 0, 10], ["", "Credits", 9, 9]]}})");
  client.Frame(0);
  MessageRecorder messages(StaticType::Awards);
  const auto tell = [](Message message, const Params& parameters) {
    ExtensionsBase::Reaction(StaticType::Statistics, message, parameters);
  };
  // Ends the match, or just asks for an interim state, and turns the rows of the latest answer
  // into text. The recorder has to exist before this is called.
  const auto rowsOf = [&](bool isFinal) {
    tell(Message::Result, {isFinal, BattleResult::Victory});
    std::vector<std::string> rows;
    for (StatisticItem* row : messages.Last(Message::Result).Get<Awards::Rows>()) {
      rows.push_back(engine::Text::Format("{0} {1:f1}{2}", row->name, row->Value(), row->Postfix()));
    }
    return rows;
  };
  // Sent before phase 3, this frag appears in none of the rows below.
  tell(Message::StatisticUpdate, {StatisticParameter::Frags, 1.f, true});
  tell(Message::GamePhase, {3});
  tell(Message::StatisticUpdate, {StatisticParameter::Shots, 100.f, true});
  tell(Message::StatisticUpdate, {StatisticParameter::Shots, 150.f, true});
  tell(Message::StatisticUpdate, {StatisticParameter::Hits, 114.f, false});
  EXPECT_THAT(rowsOf(false), ElementsAre("Shots 250.0", "Hits 114.0"));
  tell(Message::GamePhase, {1});
  client.Run(2.5);
  // Accuracy is 114 / 250 = 45.6%. The awards use whole parts, 45 for accuracy and 2 for time:
  // experience is 45 * 2 + 2 * 0 = 90 and credits are 45 * 1 + 2 * 10 = 65. The award for credits
  // adds nothing to either sum.
  EXPECT_THAT(rowsOf(true), ElementsAre("Shots 250.0", "Hits 114.0", "Time 2.5", "Accuracy 45.6%",
                                        "Battles 1.0", "Victories 1.0", "Experience 90.0", "Credits 65.0$"));
}

TEST(Stats, CountForEachPlayer) {
  TestClient client;
  auto* stats = engine::SceneObject::Create("Stats")->Add<Stats>();
  auto* changer =
      client.Make(R"({"StatValueChanger": {"stat": ["Stats", "stats.win"]}})")->Get<StatValueChanger>();
  stats->SetStat("Anna", "stats.win", 1);
  changer->Increment("Anna", 2);
  // Ben has no value yet, so his count starts from zero.
  changer->Increment("Ben", 5);
  stats->ClearStats("Ben");
  EXPECT_EQ(stats->GetStat("Anna", "stats.win", 9), 3);
  EXPECT_EQ(stats->GetStat("Ben", "stats.win", 9), 0);
  // Carl was never counted, and still the answer is 0 and not the 9 passed as default.
  EXPECT_EQ(stats->GetStat("Carl", "stats.win", 9), 0);
  EXPECT_EQ(stats->StatsDict().size(), 2u);
}

TEST(BattleRankSystem, RanksUpUntilItsTableEnds) {
  TestClient client;
  auto* ranks = client.Make(R"({"BattleRankSystem": {"levels": [1, 2]}})")->Get<BattleRankSystem>();
  MessageRecorder messages(ranks);
  // The 9 is ignored, as a message counts for one frag. The first reaches level 1, the next two
  // reach level 2, where RankUp names 0 as the next goal, and the last two report nothing.
  for (int frag = 0; frag < 5; frag++)
    ranks->Reaction(Message::StatisticUpdate, {StatisticParameter::Frags, 9.f});
  // Starts the count afresh, so the frag sent below is number 1 again; the shot between them is
  // passed over.
  ranks->Reaction(Message::LevelLoaded, {});
  ranks->Reaction(Message::StatisticUpdate, {StatisticParameter::Shots});
  ranks->Reaction(Message::StatisticUpdate, {StatisticParameter::Frags});
  EXPECT_THAT(messages.Texts(), ElementsAre("FragUp 1", "RankUp 1, 2", "FragUp 1", "FragUp 2", "RankUp 2, 0",
                                            "FragUp 1", "RankUp 1, 2"));
}

TEST(DistanceCalculator, ReportsTheGrowthOfEachPeriod) {
  TestClient client;
  auto* statistics = client.Make(R"({"Statistics": {}})")->Get<Statistics>();
  auto* runner = client.Make(R"({"Transform": {"position": [50, 0, 0]}, "DistanceCalculator": {}})");
  client.Run(1.5);
  // The default of -1 tells a missing item from a distance of 0. Standing at x = 50 from the start
  // is not counted as a way travelled.
  EXPECT_EQ(statistics->GetItem("", StatisticParameter::Distance, -1), -1);
  runner->transform->SetPosition({60, 0, 0});
  client.Run(2);
  EXPECT_EQ(statistics->GetItem("", StatisticParameter::Distance, -1), 10);
}

}  // namespace

}  // namespace Morvik
