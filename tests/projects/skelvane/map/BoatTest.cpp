/*
 * Follows the progress of a boat action to the chance of escape. A processor reports its progress
 * to the registry of the current client, which works out the chance of the exits that the action
 * affects; a goal, the daily tasks and the time limit of a use hang on the same processors. Tests
 * either let a bot work through the steps or set the progress directly to check single values.
 */
#include "combat/quests/QuestObject.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/MapType.h"
#include "projects/skelvane/map/processors/ActionDispatcher.h"
#include "projects/skelvane/map/processors/InteractiveProcessorMGBoat.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorChance.h"
#include "tests/projects/skelvane/map/MapMatch.h"

namespace Morvik {
namespace {

using testing::ElementsAre;

// The id names both the placed object and its interactive, so the same text serves for Get and for
// Use.
void PlacePump(MapMatch& match, const std::string& id, const std::string& type = "Pump") {
  match.Place(
      id,
      R"({"InteractiveSimpleBehaviour": {"id": ")" + id + R"("}, "InteractiveProcessorMGBoat": {"type": ")" +
          type +
          R"("}, "children": {"Goal": {"QuestObject": {"questID": "quests.massacre", "customSubscriptions": true, "alwaysActive": true}}}})");
}

ActionDispatcher* Registry() { return As<ActionDispatcher>(BehaviourBase::ActionDispatcher()); }

TEST(Boat, ABotPumpsInStepsThatAllClientsSee) {
  MapMatch match({.characters = {"units.mona", "units.irons"}});
  PlacePump(match, "pump");
  match.Place("exit", R"({"InteractiveSimpleProcessorChance": {"type": "EscapeBoat"}})");
  // Fetched before On(0), this is the copy on the other client; it hears the bot's steps only if
  // they are sent across.
  auto* elsewhere = match.Get<InteractiveProcessorMGBoat>("pump");
  elsewhere->updateTypeTime = false;
  int32_t stepsHeard = 0;
  // The last step has nothing left and isn't counted, so 34 steps are heard as 33.
  elsewhere->OnUpdate().Add(elsewhere, [&](float left) { stepsHeard += left > 0; });

  const auto on = match.On(0);
  // The goal is reached at half the progress instead of the end.
  Registry()->GetActionByType(ActionType::Pump)->completionPercent = 0.5f;
  auto* pump = match.Get<InteractiveProcessorMGBoat>("pump");
  std::vector<float> reachedAt;
  match.Get<QuestObject>("pump")->OnComplete().Add(pump,
                                                   [&](IActor*) { reachedAt.push_back(pump->Progress()); });
  match.Use(2, "pump");
  // Steps of 0.03 need 34 rounds to reach 1, and at half a second each that makes 17 seconds.
  EXPECT_NEAR(match.TimeUntil([&] { return pump->Completed(); }), 17, 0.1);
  match.Run(0.1);
  // Sixteen steps give 0.48 and the seventeenth 0.51, the first value not below one half. The goal
  // completes there once and not again.
  EXPECT_THAT(reachedAt, ElementsAre(testing::FloatNear(0.51f, 0.001f)));
  EXPECT_EQ(stepsHeard, 33);  // and the last one
  EXPECT_TRUE(match.OnEach([&] { return match.Get<IInteractive>("pump")->Completed(); }));
  EXPECT_TRUE(
      match.OnEach([&] { return match.Get<InteractiveSimpleProcessorChance>("exit")->Chance() == 1; }));
}

TEST(Boat, TheChanceFollowsTheLastProgressAndTheHangarClearsTheRegistry) {
  MapMatch match;
  auto* propeller = New<ManagedAction>();
  propeller->type = ActionType::Propeller;
  propeller->affectsChance = {ActionType::EscapeBoat};
  Registry()->actions.emplace_back(propeller);
  const std::string exit = R"({"InteractiveSimpleProcessorChance": {"type": "EscapeBoat"}})";
  // Sets the progress of one thing and reads the chance at once, without running the clock.
  const auto chanceAfter = [&](const std::string& thing, float progress, const std::string& of = "exit") {
    match.Get<InteractiveProcessorMGBoat>(thing)->SetProgress(progress, false);
    return match.Get<InteractiveSimpleProcessorChance>(of)->Chance();
  };
  match.Place("exit", exit);
  PlacePump(match, "pump");
  EXPECT_EQ(chanceAfter("pump", 0.4f), 0.4f);
  PlacePump(match, "propeller", "Propeller");
  // With a second action placed, the progress is divided by two: 0.8 gives 0.4.
  EXPECT_EQ(chanceAfter("pump", 0.8f), 0.4f);
  // Only the last reported progress counts, not the sum: 0.2 halved is 0.1, and the pump's 0.8 is
  // forgotten.
  EXPECT_EQ(chanceAfter("propeller", 0.2f), 0.1f);
  EXPECT_EQ(chanceAfter("pump", 1.5f), 0.1f) << "refused";
  EXPECT_EQ(chanceAfter("pump", 1), 0.5f);
  EXPECT_TRUE(Registry()->GetActionByType(ActionType::Pump)->Triggered());

  Registry()->Reaction(Message::LevelLoaded, {MapType::Hangar});
  EXPECT_FALSE(Registry()->GetActionByType(ActionType::Pump)->Triggered());
  match.Place("nextExit", exit);
  PlacePump(match, "nextPump");
  // The cleared registry knows only the new pump, so its progress is no longer halved. The old
  // propeller has lost its influence, as the next line shows.
  EXPECT_EQ(chanceAfter("nextPump", 0.6f, "nextExit"), 0.6f);
  EXPECT_EQ(chanceAfter("propeller", 0.9f, "nextExit"), 0.6f);
}

TEST(Boat, ThePlayersPumpingCountsForTheDailyTasks) {
  MapMatch match;
  TaskRecorder* tasks = MapMatch::RecordTasks();
  // Starts at 0.4, adds a mistake or a pause if asked, lets the seconds pass and finishes by hand.
  // Take empties the recorder, so each result holds only its own round.
  const auto pump = [&](const std::string& id, double seconds, bool errs, bool pauses) {
    PlacePump(match, id);
    auto* boat = match.Get<InteractiveProcessorMGBoat>(id);
    match.Use(0, id);
    boat->SetProgress(0.4f, false);
    if (errs) boat->Failure({});
    if (pauses) {
      match.Stop(0);
      match.Use(0, id);
    }
    match.Run(seconds);
    boat->SetProgress(1, false);
    return tasks->Take();
  };
  EXPECT_THAT(pump("clean", 13, false, false),
              ElementsAre("tasks.boatNoError 1", "tasks.boatFast 1", "tasks.boatVeryFast 1"));
  // Sixteen seconds are still fast but no longer very fast, and the mistake costs the first task.
  EXPECT_THAT(pump("slower", 16, true, false), ElementsAre("tasks.boatFast 1"));
  // The pause costs all three, though only a second has run.
  EXPECT_THAT(pump("resumed", 1, false, true), testing::IsEmpty());
}

TEST(ManagedUse, ItsTimeLimitIsToldOnceAndLeftToTheNextHolder) {
  MapMatch match;
  match.Place(
      "game",
      R"({"InteractiveSimpleBehaviour": {"id": "game"}, "InteractiveSimpleProcessorManaged": {"type": "Pump", "fullTime": 3}})");
  auto* game = match.Get<InteractiveSimpleProcessorManaged>("game");
  int32_t timeouts = 0;
  game->OnTimerComplete().Add(game, [&](IManagedActionObject*, IActor*) { timeouts++; });
  match.Use(1, "game");
  // While player 1 holds the game, it isn't available to another.
  EXPECT_FALSE(game->GetAvailable(match.Unit(2)->Actor()));
  match.Run(1);
  match.Stop(1);
  match.Use(2, "game");
  // Player 1 has used up 1 of the 3 seconds, and the next holder gets the 2 that are left, not a
  // fresh limit.
  EXPECT_NEAR(match.TimeUntil([&] { return timeouts > 0; }), 2, 0.05);
  match.Run(1);
  EXPECT_EQ(timeouts, 1);
  // Running out of time is no completion, and it doesn't take the game from its holder.
  EXPECT_FALSE(game->Completed());
  EXPECT_EQ(game->Actor(), match.Unit(2)->Actor());
}

}  // namespace
}  // namespace Morvik
