/*
 * Changes resources, records and longs of a test client and checks the state, level and amount
 * that quests reach through them. In the plain ladder a quest goes from Started to Completed,
 * Collect pays and starts the next grade, and the last grade ends in Collected; other kinds pass
 * grades without a Collect. Tests about saving run several clients in turn over one folder, so a
 * later one finds what an earlier one stored.
 */
#include "economy/quests/DataQuestWithDifficulties.h"
#include "economy/ranks/RankSystem.h"
#include "tests/economy/EconomyClient.h"
#include "tests/support/MessageRecorder.h"

namespace Morvik {
namespace {

using enum QuestState;

DataQuest* Quest(const std::string& name) {
  return ExtensionsBase::GetData<DataQuest>(ReferenceType::Quests, "quests." + name);
}

std::tuple<QuestState, int64_t, double> Standing(DataQuest* quest) {
  return {quest->State(), quest->Level(), quest->amount};
}

// Writes down the states of one quest as they are told to the UI.
class StateRecorder : public StaticBehaviour {
 public:
  std::vector<QuestState> states;

  void Reaction(Message message, const Params& parameters) override {
    // The state is read while the message is handled, so one that is left again at once is still
    // written down.
    if (message == Message::QuestStateChanged) states.push_back(parameters.Get<DataQuest>()->State());
  }

 protected:
  void WhenStarted() override { ExtensionsBase::AddSubscriber(StaticType::UI, this); }
};

TEST(Quests, ALadderIsClimbedAsFarAsTheAmountReaches) {
  engine::TemporaryFolder folder;
  {
    // Five adverts, and a quest that has seen none of them.
    EconomyClient client({.dataFolder = folder.Path()});
    client.Resource("resources.ads")->Set(5);
    // Saving the resources by themselves before the kill leaves the quest to discover the five
    // adverts at the next start.
    client.profile->resources->Save();
    client.Kill();
  }
  StateRecorder* told = nullptr;
  // The recorder joins in prepare because the quest is already Completed when the constructor
  // returns, and that change is expected below too.
  EconomyClient client({.dataFolder = folder.Path(),
                        .prepare = [&](engine::Client&) { told = ServiceRecorder::Add<StateRecorder>(); }});
  DataQuest* quest = Quest("ads");
  DataResource* soft = client.Resource("resources.soft");
  EXPECT_EQ(Standing(quest), std::tuple(Completed, 0, 5));
  EXPECT_TRUE(client.profile->quests->HasCompleted());

  EXPECT_TRUE(quest->Collect(client.profile));
  EXPECT_EQ(soft->Value(), 30);
  EXPECT_EQ(Standing(quest), std::tuple(Completed, 1, 5));
  EXPECT_TRUE(quest->Collect(client.profile));
  EXPECT_EQ(soft->Value(), 80);
  EXPECT_FALSE(client.profile->quests->HasCompleted());

  EXPECT_FALSE(quest->Collect(client.profile));
  client.Resource("resources.ads")->Increment(1);
  EXPECT_EQ(soft->Value(), 80);
  EXPECT_EQ(Standing(quest), std::tuple(Collected, 1, 5));
  EXPECT_EQ(quest->completed, 2);
  // The amount 5 already reaches the target of grade 1, so its Started is followed at once by
  // Completed. The second Collect finds no further grade and ends in Collected.
  EXPECT_THAT(told->states, ElementsAre(Completed, Started, Completed, Collected));
}

TEST(Quests, APeriodKeepsTheProgressUntilItIsOver) {
  engine::TemporaryFolder folder;
  struct Start {
    double hours, found, gain;
  };
  // Its period is a day, its target 3. The reward of the fourth start waits through the fifth.
  for (Start start : {Start{0, 0, 1}, {23, 1, 1}, {25, 0, 2}, {48, 2, 1}, {100, 3, 0}}) {
    // At hour 25 the first day is over, so the 2 matches counted before are dropped and 2 new ones
    // added. Hour 48 is 23 hours later, so these remain and one more reaches the target.
    EconomyClient client({.dataFolder = folder.Path()}, EconomyClient::firstStart + start.hours * 3600);
    EXPECT_EQ(Quest("daily")->amount, start.found) << start.hours;
    client.Resource("resources.matches")->Increment(start.gain);
    if (start.gain == 0) {
      Quest("daily")->Collect(client.profile);
      EXPECT_EQ(client.Resource("resources.soft")->Value(), 7);
    }
    client.profile->SaveImmediate();
  }
}

TEST(Quests, ARankCountsAsSoonAsItsExperienceIsThere) {
  EconomyClient client({.prepare = [](engine::Client&) { ServiceRecorder::Add<RankSystem>(); }});
  client.profile->Deserealize(client.profile->Serialize());
  client.Resource("resources.experience")->Set(99);
  EXPECT_EQ(Standing(Quest("rank")), std::tuple(Started, 0, 0));
  client.Resource("resources.experience")->Increment(1);
  EXPECT_EQ(Standing(Quest("rank")), std::tuple(Completed, 0, 1));
}

// The amount is the place plus one, and lower is better: place 10 gives 11 and misses the first
// target, while place 2 gives 3 and meets both. One change still passes one grade, so 2 has to be
// set again to complete the second; a doubled listener would pass both at once. A later fall to 50
// does not undo Completed.
TEST(Quests, ARatingPassesOneGradeWithEachChange) {
  EconomyClient client;
  client.profile->Deserealize(client.profile->Serialize());  // it must not listen twice
  auto* top = client.Record<CountedRecord>(ReferenceType::Tops, "tops.earnings");
  // Its targets are the places 10 and 3.
  for (auto [place, standing] : {std::pair{-1, std::tuple(Started, 0, 9999)},
                                 {10, {Started, 0, 11}},
                                 {2, {Started, 1, 3}},
                                 {2, {Completed, 1, 3}},
                                 {50, {Completed, 1, 51}}}) {
    top->SetNumber(place);
    EXPECT_EQ(Standing(Quest("rating")), standing) << place;
  }
}

TEST(Quests, AGradeMayBePassedWithoutAStop) {
  EconomyClient client;
  DataQuest* quest = Quest("long");
  std::vector<std::pair<QuestState, int64_t>> told;
  quest->OnStateChange.Add(client.profile,
                           [&](DataQuest*) { told.emplace_back(quest->State(), quest->Level()); });
  client.Long("longs.wins")->Set(2);
  // The level is still 0 when Started is told and has risen to 1 by the end of the change, so a
  // listener cannot read the new level here.
  EXPECT_THAT(told, ElementsAre(std::pair(Completed, 0), std::pair(Started, 0)));
  EXPECT_EQ(Standing(quest), std::tuple(Started, 1, 2));
}

TEST(Quests, UnitsAreCountedAndNamed) {
  EconomyClient client;
  EXPECT_THAT(Quest("unit")->Reference()->Name(), testing::HasSubstr("2 ships of level 4"));
  client.Record<CountedRecord>(ReferenceType::Units, "units.ship004")->SetNumber(2);
  EXPECT_EQ(Standing(Quest("unit")), std::tuple(Completed, 0, 2));
}

TEST(Quests, AResourceQuestPaysItsWholeList) {
  EconomyClient client;
  DataQuest* quest = Quest("resource");
  client.Resource("resources.wood")->Set(9);
  EXPECT_EQ(quest->State(), Started);
  client.Resource("resources.wood")->Set(10);
  // Completion follows the resource that is held; the quest's own amount stays 0 even at the
  // target.
  EXPECT_EQ(Standing(quest), std::tuple(Completed, 0, 0));
  quest->Collect(client.profile);
  EXPECT_EQ(client.Resource("resources.soft")->Value(), 1);
  EXPECT_EQ(client.Resource("resources.hard")->Value(), 2);
}

TEST(Quests, ADailyTaskCountsFromItsStart) {
  EconomyClient client;
  auto* definition = New<ReferenceQuestWithDifficulty>();
  definition->id = "quests.task";
  definition->type = ReferenceType::Quests;
  definition->resource.referenceId = "resources.wood";
  definition->grades = Quest("resource")->Reference()->grades;
  Ref<ReferenceQuest> kept = definition;
  auto* task = Data::Fresh<DataQuestWithDifficulties>(definition);
  client.profile->quests->Add(task);
  DataResource* wood = client.Resource("resources.wood");
  wood->Set(4);
  task->difficulty = 2;
  task->amount = 3;
  // Reset measures from the 4 wood held at this moment, with amount as the delta to gain, so all
  // three values are set before it.
  task->Reset(client.profile);
  EXPECT_EQ(task->TargetDelta(), 3);

  wood->Increment(2);
  EXPECT_EQ(task->CurrentProgress(), 2);
  EXPECT_EQ(task->State(), Started);
  wood->Increment(2);
  // Four were gained, but progress stops at the delta of 3.
  EXPECT_EQ(task->CurrentProgress(), 3);
  EXPECT_EQ(task->State(), Completed);
  EXPECT_TRUE(task->Collect(client.profile));
  EXPECT_FALSE(task->Collect(client.profile));
  EXPECT_EQ(client.Resource("resources.hard")->Value(), 2);
  EXPECT_THAT(client.server->Take(), ElementsAre("CompleteTask Difficult=2"));

  task->Reset(client.profile);
  EXPECT_EQ(task->State(), Started);
  // Collecting took no wood: 8 are held, and the same delta of 3 makes 11.
  EXPECT_EQ(task->TargetAmount(), 11);
  EXPECT_EQ(New<DataQuestWithDifficulties>(task->Serialize())->difficulty, 2);
}

TEST(Quests, TheStoredFormMakesTheKindAndNamesTheGrades) {
  EconomyClient client;
  auto* quests = ExtensionsBase::GetRefs<ReferenceQuests>(ReferenceType::Quests);
  ExpectedError added("Add reference", ExpectedError::anyNumber);
  Dictionary* stored = Quest("long")->Reference()->Serialize();
  stored->Set("id", "quests.more");
  quests->Update(stored);

  // Update puts the changed copy beside the authored quest, and the grades take their ids from the
  // new one.
  ASSERT_EQ(quests->itemsLong.size(), 2u);
  ReferenceQuestLong* more = quests->itemsLong[1];
  EXPECT_EQ(more->longId, "longs.wins");
  EXPECT_TRUE(more->nextGradeOnComplete);
  EXPECT_EQ(more->name, "quest.long.description");
  EXPECT_EQ(more->grades->At(1)->Id(), "quests.more.grades.1");
  EXPECT_NE(quests->Find("quests.resource"), nullptr);
  EXPECT_EQ(quests->CreateItem(Quest("unit")->Reference()->Serialize()), nullptr);
}

}  // namespace
}  // namespace Morvik
