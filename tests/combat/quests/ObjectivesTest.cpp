/*
 * Plays quests, goals and their scenery in simulated time and compares what happens with what the
 * quest data asks for. Tests with goals go much the same way: BeginQuests() hands quest JSON to a
 * dispatcher and begins a battle, Goal() puts objects for those quests into the scene, a run of
 * 0.4 seconds lets the two come together, and then goals are completed. Results are read from the
 * dispatcher's active quests, from the objects, or from the messages that a recorder caught for
 * the UI. BeginQuests() works on the current client, so a Match has to exist first.
 */
#include "combat/diary/QuestsController.h"
#include "combat/quests/AutoDisabler.h"
#include "combat/quests/ISpecialDispatcher.h"
#include "combat/quests/QuestDispatcher.h"
#include "combat/quests/QuestObjectExit.h"
#include "combat/quests/QuestSubscribers.h"
#include "data/levels/MapType.h"
#include "tests/combat/Match.h"
#include "tests/support/Blanks.h"

namespace Morvik {

namespace {

// Stands in for the special dispatcher and has one answer about the battle, the number of free
// units. The other questions end in Unasked(), so a test that comes to need one of them has to
// give it a real answer here.
class FreeSurvivors : public StaticBehaviour, public virtual ISpecialDispatcher {
 public:
  int32_t count = 0;

  Morvik::StaticType StaticType() override { return StaticType::SpecialDispatcher; }
  int32_t GetFreeUnits() override { return count; }
  bool DebugEnabled() override { Unasked(); }
  void AddObject(ISpawnObjects*) override { Unasked(); }
  ISpecialPointsManager* GetSpecialPointsManager() override { Unasked(); }
  void SetSpecialPointsManager(ISpecialPointsManager*) override { Unasked(); }
  engine::Transform* GetFreePoint(bool, Corner) override { Unasked(); }
  IUnitController* GetClosestUnit(const engine::Vector3&, float&, int32_t) override { Unasked(); }
  float GetClosestUnitDist(const engine::Vector3&, int32_t) override { Unasked(); }
  std::vector<Ref<IUnitController>> GetMansInRange(const engine::Vector3&, float) override { Unasked(); }
  float MinDistanceToMan(const engine::Vector3&) override { Unasked(); }
  void SetIllusions(bool) override { Unasked(); }
  const Params& SyncParameters() override { Unasked(); }
};

// On the current client: a dispatcher that has loaded these quests and begins the battle.
QuestDispatcher* BeginQuests(const std::string& quests) {
  // The cast is unchecked: the current client has to be a TestClient, as those of a Match are.
  auto& client = static_cast<TestClient&>(engine::Client::Current());
  // The quests are spliced into a JSON array, so the caller passes objects with commas between
  // them and no brackets. They sit on an inactive child that the dispatcher names as a template.
  auto* services = client.Make(R"({"QuestDispatcher": {"staticType": "QuestDispatcher", "templates": ["Set"]},
      "children": {"Set": {"active": false, "QuestDispatcher": {"sceneID": "map", "quests": [)" +
                               quests + "]}}}}");
  auto* dispatcher = services->Get<QuestDispatcher>();
  // The request names the scene, and the name equals the sceneID above. LevelLoaded with a battle
  // then begins the quests, so the order of the two matters.
  dispatcher->Reaction(Message::LoadLevelRequest, {"map"});
  dispatcher->Reaction(Message::LevelLoaded, {MapType::Battle});
  return dispatcher;
}

template <class T = QuestObject>
T* Goal(const std::string& quest, const std::string& netID = "", int32_t index = -1) {
  // The fields are filled in after Add(), so no time may run before this function returns. An
  // index of -1 leaves the number to the dispatcher: the goals "a" and "b" in the next test become
  // copies 0 and 1.
  auto* goal = Match::Thing(netID, 0.1f)->object->Add<T>();
  goal->questID = quest;
  goal->id = netID;
  goal->index = index;
  return goal;
}

// Keeps the dispatcher's own order, so the comparisons below fail on a different order as well as
// on a different set.
Lines ActiveOf(QuestDispatcher* dispatcher) {
  Lines ids;
  for (Quest* quest : dispatcher->quests) {
    if (quest->Active()) ids.push_back(quest->id);
  }
  return ids;
}

// A personalized quest is split into copies, one for each of its objects, named with an underscore
// and an index. Completing a copy starts the copy of the next quest that has the same index, not
// the whole next quest.
TEST(Objectives, PersonalCopiesFollowEachOtherByIndex) {
  Match match;
  auto* dispatcher = BeginQuests(R"({"id": "quests.go", "isFirst": true, "nextIDs": ["quests.box"]},
      {"id": "quests.box", "personalized": true, "nextIDs": ["quests.lid"]},
      {"id": "quests.lid", "personalized": true})");
  auto *a = Goal("quests.box", "a"), *b = Goal("quests.box", "b");
  // With 3 made before 1, the names of these copies can't come from the order of creation.
  Goal("quests.lid", "", 3);
  Goal("quests.lid", "", 1);
  match.Run(0.4);
  EXPECT_EQ(dispatcher->GetQuestObjectByNetID("a_0"), a);
  EXPECT_EQ(dispatcher->GetQuestObjectByNetID("b_1"), b);
  EXPECT_NE(dispatcher->GetQuestByID("quests.lid_3"), nullptr);
  dispatcher->GetQuestByID("quests.go")->ForceComplete();
  EXPECT_EQ(ActiveOf(dispatcher), (Lines{"quests.box_0", "quests.box_1"}));
  // Object b belongs to copy 1, so quests.box_1 gives way to quests.lid_1. quests.box_0 still
  // waits for a, and quests.lid_3 has no box with its index that could start it.
  b->OnProcessorCompleteInt();
  EXPECT_EQ(ActiveOf(dispatcher), (Lines{"quests.box_0", "quests.lid_1"}));
  EXPECT_EQ(dispatcher->GetPotentialPoints(0, "").size(), 2u);
  EXPECT_EQ(dispatcher->GetRandom(1), nullptr);
  dispatcher->Reaction(Message::LevelLoaded, {MapType::Hangar});
  // Back in the hangar the list has the three quests of the JSON again, without the personal
  // copies.
  EXPECT_EQ(dispatcher->quests.size(), 3u);
}

// A row gives the free survivors, whether the match is left before the result, and the EndGame
// messages expected. {1, false, 0}: one is still free, so the catch ends nothing. {0, false, 1}:
// nobody is free and the game ends once. {0, true, 0}: the same catch, but the match is over
// before the result is due.
TEST(Objectives, TheHunterWinsWhenNobodyIsFreeUnlessTheMatchIsOver) {
  for (const auto& [free, leaves, ends] : {std::tuple{1, false, 0}, {0, false, 1}, {0, true, 0}}) {
    Match match;
    Match::Place<FreeSurvivors>("Queries")->count = free;
    auto* dispatcher = BeginQuests(
        R"({"id": "quests.catch", "team": 1, "isFirst": true, "isLast": true, "customCompletion": true})");
    auto* cage = Goal("quests.catch");
    match.Run(0.4);
    // Made after the set-up, so messages from the start of the match are not counted.
    MessageRecorder messages(StaticType::UI);
    cage->ForceCompletion(nullptr, true);
    // The result comes late: there is nothing 0.46 seconds after the catch, and the message is
    // there by 0.56. Leaving has to fall into this gap, or the third row would say nothing about a
    // pending result.
    match.Run(0.46);
    EXPECT_EQ(messages.Count(Message::EndGame), 0);
    if (leaves) dispatcher->Reaction(Message::LevelLoaded, {MapType::Hangar});
    match.Run(0.1);
    EXPECT_EQ(messages.Count(Message::EndGame), ends);
  }
}

// The first run stops just short of the end of the timer, and the restart finds it pending. If it
// outlived its match, it would complete "wait" early in the second run. So one second after the
// restart "wait" must still be active, and after 1.4 seconds its new timer must have led on to
// "then".
TEST(Objectives, ATimerEndsWithItsMatch) {
  Match match;
  auto* dispatcher = BeginQuests(
      R"({"id": "wait", "isFirst": true, "autoCompleteTime": 1, "nextIDs": ["then"]}, {"id": "then"})");
  match.Run(1);
  dispatcher->Reaction(Message::LoadLevelRequest, {"map"});
  dispatcher->Reaction(Message::LevelLoaded, {MapType::Battle});
  match.Run(1);
  EXPECT_EQ(ActiveOf(dispatcher), Lines{"wait"});
  match.Run(0.4);
  EXPECT_EQ(ActiveOf(dispatcher), Lines{"then"});
}

// Two clients share the match. units[i][j] is person j as client i has him, so units[i][i] is that
// client's own player.
TEST(Objectives, AnExitEndsTheGameOnlyForThoseWhoTookIt) {
  Match match(2);
  QuestObjectExit* exits[2];
  int32_t ends[2] = {};
  for (int32_t i : {0, 1}) {
    // BeginQuests() and Goal() build on the current client, so the scope has to live until the end
    // of the loop body.
    const auto scope = match.On(i);
    BeginQuests(R"({"id": "out", "isFirst": true, "isLast": true})");
    exits[i] = Goal<QuestObjectExit>("out", "exit");
    exits[i]->alwaysActive = true;
    exits[i]->object->Get<InteractiveSimpleBehaviour>()->alwaysAvailable = true;
    exits[i]->object->Get<InteractiveSimpleProcessorTimer>()->resetOnComplete = true;
  }
  match.Run(0.4);
  for (int32_t i : {0, 1}) {
    const auto scope = match.On(i);
    MessageRecorder messages(StaticType::UI);
    match.units[i][i]->held = true;
    // Completion is reported directly while he is held: he is named among the actors, yet his game
    // must go on. Once free he uses the exit himself, and the half second gives its timer room to
    // finish.
    exits[i]->OnProcessorCompleteActors({match.units[i][i]->actor});
    match.Run(0.1);
    EXPECT_EQ(messages.Count(Message::EndGame), 0) << "he wins a match in which he stays behind";
    match.units[i][i]->held = false;
    match.units[i][i]->Use(exits[i]->object->Get<IInteractive>());
    match.Run(0.5);
    // The recorder goes with the loop body, so its count is kept for the checks after the loop.
    ends[i] = messages.Count(Message::EndGame);
    EXPECT_EQ(match.units[i][i]->escapes, 1);
    EXPECT_EQ(match.units[i][1 - i]->escapes, 0);
  }
  EXPECT_GT(ends[0], 0);
  EXPECT_GT(ends[1], 0);

  // A fresh recorder leaves out the EndGame messages from above. The exit is now reported as
  // complete over the network, and that alone must not end the game here.
  MessageRecorder messages(StaticType::UI);
  match.Raise(NetEvent::QuestObjectComplete, {1001, "exit"});
  EXPECT_EQ(messages.Count(Message::EndGame), 0);
}

TEST(Objectives, CountOnlyActorsWhoMay) {
  // A row holds quest fields, the unit that acts and whether it counts. Unit 0 is refused by a
  // quest of team 1, but accepted when the flag turns the condition round. With the flag and no
  // team he is refused again.
  const std::tuple<const char*, int32_t, bool> cases[] = {
      {R"("team": 0)", 1, true},
      {R"("team": 1)", 0, false},
      {R"("team": 1, "triggerOnlyForOtherTeam": true)", 0, true},
      {R"("triggerOnlyForOtherTeam": true)", 0, false},
      {R"("onlyForPlayer": true)", 1, false}};
  for (const auto& [fields, unit, counts] : cases) {
    Match match;
    // The fields follow a comma, so a row needs at least one JSON member.
    BeginQuests(std::string(R"({"id": "q", "isFirst": true, )") + fields + "}");
    auto* goal = Goal("q", "net");
    match.Run(0.4);
    // The null actor comes first, so it has to be passed over without ending the search for one
    // who counts.
    goal->OnProcessorCompleteActors({nullptr, match.units[0][unit]->actor});
    EXPECT_EQ(goal->completed, counts) << fields;
    // A completion that counts is sent exactly once. The size covers the whole match, so the
    // set-up must not have sent anything either.
    EXPECT_EQ(match.connectors[0]->sent.size(), counts ? 1u : 0u) << fields;
  }
}

TEST(Objectives, SubquestsShowAsMarks) {
  Match match;
  auto* dispatcher =
      BeginQuests(R"({"id": "all", "isFirst": true, "subquests": ["two", "later"], "passSubquestsToUI": true},
      {"id": "two", "isFirst": true, "amountToComplete": 2, "passSubquestsToUI": true}, {"id": "later"})");
  auto* first = Goal("two");
  Goal("two");
  match.Run(0.4);
  first->OnProcessorCompleteInt();
  // The first number is the quest's own: two subquests are unfinished. Then the subquests follow
  // in the order listed: "two" needs 2 and has 1, which leaves 1, and "later", which has not
  // begun, gives 0.
  EXPECT_EQ(dispatcher->GetQuestByID("all")->LeftToCompleteFull(), (std::vector{2, 1, 0}));
  EXPECT_EQ(dispatcher->GetQuestByID("all")->LeftToComplete(), 2);
}

// Car, wreck and gate wait for both motor and wheel. The bomb runs on its own clock instead and
// completes a quest object itself when its time is up.
TEST(Objectives, ASceneChangesWhenAllItsObjectsAreDone) {
  Match match;
  BeginQuests(R"({"id": "repair", "isFirst": true}, {"id": "rest", "isFirst": true})");
  QuestObject *motor = Goal("repair"), *wheel = Goal("repair"), *rest = Goal("rest");
  // Wraps the JSON of one component and adds the children it can refer to by name, Old shown and
  // New hidden. The text passed in is a member without outer braces.
  const auto make = [&](const std::string& component) {
    return match.clients[0]->Make("{" + component +
                                  R"(, "children": {"Old": {}, "New": {"active": false}}})");
  };
  engine::SceneObject* car = make(R"("QuestCar": {"broken": "Old", "ready": "New"})");
  // This one refers to neither child: it is the object itself that vanishes.
  engine::SceneObject* wreck = make(R"("QuestSimpleDisappear": {})");
  engine::SceneObject* gate =
      make(R"("QuestShowHide": {"hide": "Old", "show": "New", "delay": [0.5, 0.5, 0.5]})");
  for (engine::SceneObject* each : {car, wreck, gate})
    each->Get<QuestSubscriber>()->questObject = {motor, wheel};
  engine::SceneObject* bomb = make(R"("AutoDisabler": {"hide": "Old", "show": "New", "delta": 1})");
  bomb->Get<AutoDisabler>()->autoComplete = rest;
  // Both halves are needed: showing New while Old still stands is not a finished change.
  const auto isNew = [](engine::SceneObject* thing) {
    return !thing->transform->Find("Old")->object->IsActiveSelf() &&
           thing->transform->Find("New")->object->IsActiveSelf();
  };
  match.Run(0.4);
  motor->ForceCompletion(nullptr, true);
  match.Run(0.1);
  EXPECT_FALSE(isNew(car));
  EXPECT_TRUE(wreck->IsActive());
  wheel->ForceCompletion(nullptr, true);
  match.Run(0.1);
  EXPECT_TRUE(isNew(car));
  EXPECT_FALSE(wreck->IsActive());
  // The gate has waited 0.1 of its 0.5 seconds since the wheel was done, and the bomb is 0.6
  // seconds into its one. The next half second brings them to 0.6 and 1.1, past both limits.
  EXPECT_FALSE(isNew(gate));
  EXPECT_FALSE(isNew(bomb));
  match.Run(0.5);
  EXPECT_TRUE(isNew(gate));
  EXPECT_TRUE(isNew(bomb));
  EXPECT_TRUE(rest->completed);
}

TEST(Objectives, OnlyAPlayerWakesTheBoss) {
  TestClient client;
  const engine::SceneObject* boss =
      client
          .Make(R"({"StageFinishController": {"boss": "Boss"}, "BoxCollider2D": {"trigger": true},
                    "children": {"Boss": {"active": false}}})")
          ->transform->Child(0)
          ->object;
  // The enemy has to come first: a boss already woken by the player would spoil the check for the
  // enemy.
  for (const std::string tag : {"Enemy", "Player"}) {
    client.Make(R"({"tag": ")" + tag + R"(", "BoxCollider2D": {}, "Body2D": {}})");
    client.Run(0.1);
    EXPECT_EQ(boss->IsActive(), tag == "Player");
  }
}

TEST(Objectives, TheDiaryListsQuestsOfTheCatalogue) {
  TestClient client;
  auto* controller =
      client.Make(R"({"QuestsController": {"quests": [{"id": 1}, {"id": 2, "view": {"name": "Two"}}]}})")
          ->Get<QUESTS::QuestsController>();
  // The second call for 1 takes back the first, so quest 1 ends up available and nothing is
  // current. 9 isn't in the catalogue and must change nothing. Quest 2 is then completed without
  // having been current.
  for (const int32_t id : {1, 1, 9}) controller->Swith(id);
  controller->Complete(2);
  EXPECT_EQ(controller->GetAvailable().size(), 1u);
  EXPECT_TRUE(controller->GetCurrent().empty());
  EXPECT_EQ(controller->GetCompleted().at(0)->Name(), "Two");
}

TEST(Objectives, APersonRepairsTheGeneratorsAndLeavesTheYard) {
  TestClient client({.project = "skelvane", .content = "skelvane-yard", .scene = "errand"});
  engine::Driver& driver = client.driver;
  // The walker is put in place rather than walked there, and the wait gives the scene time to
  // notice him.
  const auto goTo = [&](const engine::Vector3& place) {
    driver.Find("Walker")->transform->SetPosition(place);
    driver.Wait(0.3);
  };
  driver.Wait(1);
  // Listens through the whole errand, so the single EndGame at the end also shows that no repair
  // sent one.
  MessageRecorder messages(StaticType::UI);
  EXPECT_EQ(driver.Text("Objective"), "Repair both generators");
  goTo({2.6f, 0.17f, -1.2f});
  driver.Press(engine::Key::E);
  driver.Wait(2);
  // Two seconds fill 0.4 of the bar, so a repair takes about five. The 5.1 seconds in the loop
  // below are enough even for one that starts from nothing.
  EXPECT_NEAR(driver.Fill("Work/Fill"), 0.4, 0.03);
  client.Picture("errand_repair");
  // Walking off in the middle takes the bar away. The loop below begins with this same generator.
  goTo({0, 0.17f, -6});
  EXPECT_FALSE(driver.IsActive("Work"));

  for (const engine::Vector3 place : {engine::Vector3{2.6f, 0.17f, -1.2f}, {-4, 0.17f, 3.6f}}) {
    goTo(place);
    driver.Press(engine::Key::E);
    driver.Wait(5.1);
  }
  EXPECT_EQ(driver.Text("Objective"), "The gate is open: get out!");
  goTo({0, 0.17f, 10});
  driver.Press(engine::Key::E);
  driver.Wait(1.2);
  EXPECT_EQ(messages.Count(Message::EndGame), 1);
}

}  // namespace

}  // namespace Morvik
