/*
 * Checks how experience turns into ranks, rewards, messages and pages. The tests change the
 * experience resource; the rank system answers by moving the current rank, telling the UI, and
 * paying and reporting the rewards of ranks that were passed. The fixture holds the client, its
 * table of ranks and a recorder of UI messages. The page of a new rank opens some frames later, so
 * tests call Wait before they look for it.
 */
#include "economy/ranks/RankSystem.h"
#include "economy/ranks/ReferenceRanks.h"
#include "tests/economy/EconomyClient.h"
#include "tests/support/MessageRecorder.h"

namespace Morvik {
namespace {

// Ranks at 0, 100, 300 and 600; each gives ten times its level and one more of the soft currency.
class Ranks : public testing::Test {
 protected:
  void Wait() {
    for (int32_t frame = 0; frame < 3; frame++) client.Wait(0);
  }

  // Declared first because the members below read from the running client, and members are
  // initialised in order of declaration.
  EconomyClient client{{.prepare = [](engine::Client&) { ServiceRecorder::Add<RankSystem>(); }}};
  RankSystem* ranks = As<RankSystem>(BehaviourBase::RankSystem());
  ReferenceRanks* table = ExtensionsBase::GetRefs<ReferenceRanks>(ReferenceType::Ranks);
  DataResource* experience = client.Resource("resources.experience");
  DataResource* soft = client.Resource("resources.soft");
  MessageRecorder messages{StaticType::UI};
};

TEST_F(Ranks, ALevelUpRewardsTheRanksThatWerePassed) {
  auto* tasks = ServiceRecorder::Add<TaskRecorder>();
  ranks->Reaction(Message::ProfileLoaded, {});
  client.analytics->Take();
  int32_t updates = 0;
  ranks->Current()->OnUpdate().Add(ranks, [&] { updates++; });
  experience->Increment(99);
  EXPECT_EQ(updates, 1);
  EXPECT_THAT(messages.Texts(), IsEmpty());

  // From 99 to 349 passes rank 1 and reaches rank 2. Rank 1 pays 10 * 1 + 1 = 11; rank 0 pays
  // nothing, and rank 2 pays once it is passed in turn.
  experience->Increment(250);
  EXPECT_EQ(soft->Value(), 11);
  EXPECT_THAT(client.server->Take(), ElementsAre("GetLevelUpReward Level=1"));
  EXPECT_EQ(messages.Count(Message::RankUp), 1);
  EXPECT_EQ(messages.Last(Message::RankUp).Get<IRank>()->Level(), 2);
  EXPECT_THAT(tasks->Take(), ElementsAre("tasks.levelUpAccount 1"));
  EXPECT_THAT(client.analytics->Take(), ElementsAre("level_unlock level_id=2"));
  Clamper* expa = ranks->Current()->Expa();
  EXPECT_THAT((std::vector{expa->min, expa->current, expa->max}), ElementsAre(300, 349, 600));
  Wait();
  EXPECT_EQ(messages.Last(Message::SetPage).Get<Page>(), Page::LevelUp);
  EXPECT_EQ(messages.Last(Message::SetPage).Get<IRank>(), ranks->Current());
}

TEST_F(Ranks, AreFoundByExperienceAndByPlace) {
  // The type of the argument decides: a double is experience, an integer is a place. The integer 4
  // below gives the last rank, while 4.0 points would give rank 0. Both clamp at the ends of the
  // table.
  for (auto [points, level] : {std::pair{-1.0, 0}, {99, 0}, {100, 1}, {599, 2}, {600, 3}, {1e12, 3}})
    EXPECT_EQ(ranks->GetRank(points)->Level(), level) << points;
  EXPECT_EQ(ranks->GetRank(-5)->Level(), 0);
  EXPECT_EQ(ranks->GetRank(4)->Level(), 3);
}

TEST_F(Ranks, AnAccountFromTheBackendIsAdoptedSilently) {
  // ServerClick silences the next change of experience and no more: the drop to 100 tells RankUp
  // again, yet pays nothing.
  ranks->Reaction(Message::ServerClick, {});
  experience->Set(700);
  EXPECT_EQ(ranks->Current()->Level(), 3);
  EXPECT_EQ(messages.Count(Message::RankUp), 0);
  experience->Set(100);
  EXPECT_EQ(messages.Count(Message::RankUp), 1);
  EXPECT_EQ(soft->Value(), 0);
}

TEST_F(Ranks, RewardsAndThePageMayWait) {
  table->instantReward = ranks->showRankOnGot = false;
  experience->Set(600);
  Wait();
  ranks->Reaction(Message::LevelUpReward, {});
  EXPECT_THAT(messages.Texts(), ElementsAre("QuestStateChanged quests.rank", "RankUp ranks.003",
                                            "AnimateResources ranks.001", "AnimateResources ranks.002"));
  EXPECT_EQ(soft->Value(), 0);
  EXPECT_THAT(client.server->Take(), IsEmpty());

  // The second call finds nothing left to show, so one page opens in all.
  for (int32_t call = 0; call < 2; call++) {
    ranks->ShowNewRank();
    Wait();
  }
  EXPECT_EQ(messages.Count(Message::SetPage), 1);
}

TEST_F(Ranks, ARewardOfExperienceLeadsToTheNextLevelUp) {
  table->items[1]->rewards->items.push_back(
      New<ReferenceRewardUniversal>(ReferenceType::Resources, "resources.experience", 300.0));
  // Reaching 300 pays rank 1, whose extra 300 points make 600 and rank 3; this nested level up
  // pays rank 2, so neither is paid twice.
  experience->Set(300);
  EXPECT_EQ(ranks->Current()->Level(), 3);
  EXPECT_THAT(client.server->Take(), ElementsAre("GetLevelUpReward Level=1", "GetLevelUpReward Level=2"));
  EXPECT_THAT(messages.Texts(),
              ElementsAre("QuestStateChanged quests.rank", "RankUp ranks.002", "RankUp ranks.003"));
}

TEST_F(Ranks, AShortTableIsExtended) {
  struct Case {
    size_t authored;
    int32_t startError;
    std::vector<double> costs;
  };
  const std::vector<Ref<ReferenceRank>> authored = table->items;
  for (const Case& c : {Case{2, 10, {0, 90, 100, 111, 123}},
                        {2, 0, {0, 100, 110, 121, 133}},
                        {3, 0, {0, 100, 300, 330, 363}}}) {
    // The cases share the authored ranks, and the first prices place 1 at 90, so the cost is put
    // back each time.
    authored[1]->exp = 100;
    table->SetList({authored.begin(), authored.begin() + c.authored});
    table->startError = c.startError;
    // Costs grow by a tenth from the last authored one, and startError comes off after the growth:
    // 100, 110, 121 and 133 become 90, 100, 111 and 123.
    table->Extend();
    ASSERT_EQ(table->items.size(), c.authored + 98);
    for (int32_t place = 0; place < 5; place++)
      EXPECT_EQ(ranks->GetRank(place)->Cost(), c.costs[place]) << place;
    // Derived levels run from 3 to 100 in each case. With two authored ranks place 2 therefore
    // gets level 3, and level and place stay one apart.
    EXPECT_EQ(table->items[c.authored]->Name(), "3");
    EXPECT_EQ(table->items.back()->level, 100);
    EXPECT_EQ(table->items.back()->rewards->items.at(0)->amount,
              authored[c.authored - 1]->rewards->items[0]->amount);

    // To the last rank but one, whose level is the place of the last in a table that had two.
    ranks->Reaction(Message::ServerClick, {});
    experience->Set(table->items.rbegin()[1]->exp);
    EXPECT_EQ(ranks->Current()->Expa()->max, static_cast<float>(table->items.back()->exp));
    experience->Set(1e12);
    EXPECT_EQ(ranks->Current(), table->items.back().Get());
    EXPECT_EQ(ranks->Current()->Expa()->Percent(), 1);  // nothing is left to reach
  }
}

TEST_F(Ranks, DerivedCostsRiseFromASmallOneToo) {
  // A tenth of 5 is less than one point, so plain rounding could give equal neighbours: 5.5 and
  // 6.05 both round to 6.
  table->items[1]->exp = 5;
  table->SetList({table->items[0], table->items[1]});
  table->Extend();
  EXPECT_EQ(ranks->GetRank(5.0), table->items[1].Get());
  for (size_t place = 1; place < table->items.size(); place++)
    ASSERT_GT(table->items[place]->exp, table->items[place - 1]->exp) << place;
}

TEST_F(Ranks, TheStoredFormPricesARankByItsLevel) {
  ReferenceRank* copy = table->items[2]->Clone();
  EXPECT_EQ(copy->level, 2);
  // The clone is priced anew and does not keep the 300 of its original.
  EXPECT_EQ(copy->exp, 781);
  EXPECT_EQ(copy->rewards->items.at(0)->Id(), "ranks.001.rewards.0");

  ExpectedError added("Add reference");
  auto* next = As<ReferenceRank>(table->CreateItem(copy->Serialize()));
  EXPECT_EQ(next->name, "ranks.004.name");
  EXPECT_EQ(next->exp, 4000);
}

}  // namespace
}  // namespace Morvik
