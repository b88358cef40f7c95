/*
 * Plays out how units use objects: start, completion, refusal, choice of the nearest and stopping,
 * on one client and between two. A scope from On picks the client whose things are made or used,
 * and Run lets time pass for messages, waits and physics. What a client tells the others is read
 * from the lines its connector sent, so an empty list means that it kept silent.
 */
#include "combat/health/CollidersProcessor.h"
#include "combat/interaction/InteractiveSimpleProcessorObjectEnabler.h"
#include "combat/quests/QuestObject.h"
#include "core/debug/DebugSubjectSettings.h"
#include "core/debug/DebugTools.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/SphereCollider.h"
#include "tests/combat/Match.h"

namespace Morvik {

namespace {

class Doorman : public InteractiveSimpleProcessor {
 public:
  int32_t asked = 0;
  // Counts the question first and then answers, so a refusal is counted too.
  bool StartInteract(IActor*, Clamper*) override { return asked++, available; }
};

TEST(Interaction, IsAnnouncedInOrderAndCompletesOnceElsewhere) {
  Match match(2);
  InteractiveSimpleBehaviour* things[2];
  int32_t completions = 0;
  for (int32_t i : {0, 1}) {
    const auto scope = match.On(i);
    // Each client has its own copy under the same id, by which the messages find it.
    things[i] = Match::Thing("X", 15);
  }
  things[1]->onComplete.Add(things[1], [&] { completions++; });
  match.carrier.delay = 0.04;
  match.Run(0.1);
  {
    const auto scope = match.On(0);
    EXPECT_TRUE(match.units[0][0]->Use(things[0]));
    // A second use of the thing already in use is refused and, as the sent lines show, not
    // announced.
    EXPECT_FALSE(match.units[0][0]->Use(things[0]));
  }
  match.Run(0.2);
  EXPECT_EQ(things[1]->ActorsCount(), 1);
  match.carrier.delay = 0;
  // The use takes 15 seconds: 14.8 have passed here, and the next run goes beyond them.
  match.Run(14.6);
  EXPECT_EQ(completions, 0);
  match.Run(1);
  EXPECT_EQ(match.connectors[0]->sent, (Lines{"InteractiveAction 0, 1001, X, {min 1 current 1 max 1}",
                                              "InteractiveAction 2, 1, X", "InteractiveAction 1, 1001, X"}));
  for (DebugSubjectSettings& channel : DebugTools::Instance()->owners) channel.enabled = true;
  const engine::LogRecorder log;
  // Completion 1 has been received before and 2 is a new number for a thing that is already
  // completed. Together they leave one line in the log and no second call of onComplete.
  for (int32_t completion : {1, 2}) match.Raise(NetEvent::InteractiveAction, {2, completion, "X"});
  EXPECT_EQ(log.Lines().size(), 1u);
  EXPECT_EQ(log.Count("Complete received, but already completed!"), 1);
  EXPECT_EQ(completions, 1);
  EXPECT_EQ(things[1]->ActorsCount(), 0);
  // The second client completed its copy from what it received and sent nothing back.
  EXPECT_EQ(match.connectors[1]->sent, Lines{});
}

TEST(Interaction, AReceivedStartWaitsForItsObjectWhileTheActorLives) {
  Match match;
  engine::ExpectedError waits("Interactive Start Coroutine", 2);
  match.Run(0.1);
  match.Raise(NetEvent::InteractiveAction, {0, 1002, "late"});
  match.Raise(NetEvent::InteractiveAction, {0, 1003, "late"});
  // The actor of the second waiting start goes before the object appears, so only the other start
  // may take effect.
  engine::Scenes::Destroy(match.units[0][2]->object);
  match.Run(0.3);
  auto* thing = Match::Thing("late", 15);
  // The waiting start does not notice the new object at once, only in the run that follows.
  EXPECT_EQ(thing->ActorsCount(), 0);
  match.Run(0.2);
  EXPECT_EQ(thing->ActorsCount(), 1);
  EXPECT_EQ(match.connectors[0]->sent, Lines{});
}

TEST(Interaction, ARefusalLeavesEarlierProcessorsStarted) {
  Match match;
  auto* thing = Match::Thing("X", 15);
  // It stands between the thing's own processor, which has started by then, and the third, which
  // is no longer asked.
  thing->object->Add<Doorman>()->available = false;
  auto* third = thing->object->Add<Doorman>();
  thing->onStartInteract.Add(thing, [](IActor*) { ADD_FAILURE(); });
  match.Run(0.1);
  match.units[0][0]->Use(thing);
  // The refusal does not undo the processor that came before, though the thing counts no actor.
  EXPECT_TRUE(thing->IsBeingUsed(match.units[0][0]->actor));
  EXPECT_EQ(third->asked, 0);
  EXPECT_EQ(thing->ActorsCount(), 0);
}

TEST(Interaction, IsLockedWhileItHasItsMostActorsAndFreedWhenOneVanishes) {
  Match match;
  auto* thing = Match::Thing("X", 15);
  thing->maxActors = 2;
  match.Run(0.1);
  thing->SetInteractable(true);
  const auto& units = match.units[0];
  for (int32_t other : {0, 1}) units[other]->actor->SetIsMine(false);  // or it would stay open for him
  units[0]->Use(thing);
  EXPECT_TRUE(thing->Interactable());
  units[1]->Use(thing);
  // The second actor fills the limit of two, and the stop below opens the thing again.
  EXPECT_FALSE(thing->Interactable());
  EXPECT_FALSE(thing->GetAvailable(units[2]->actor));
  units[0]->actor->StopUseCurrentObject();
  EXPECT_TRUE(thing->Interactable());

  engine::Scenes::Destroy(units[1]->object);
  match.Run(0.1);
  EXPECT_EQ(thing->ActorsCount(), 0);
  // A destroyed actor must not linger as an empty entry that would match null.
  EXPECT_FALSE(thing->IsBeingUsed(nullptr));
}

TEST(Interaction, AStartWithoutAnObjectOnlyStops) {
  Match match;
  auto* thing = Match::Thing("X", 15);
  match.Run(0.1);
  match.units[0][0]->Use(thing);
  engine::ExpectedError error("StartUseReceive NULL");
  // The call with no object reports an error but still ends the use in progress.
  match.units[0][0]->actor->StartUseReceive(nullptr, nullptr);
  EXPECT_EQ(thing->ActorsCount(), 0);
  EXPECT_EQ(match.units[0][0]->actor->CurrentInteractive(), nullptr);
}

TEST(Interaction, TheActorChoosesTheNearestThatItSeesAndStopsWhenItWalksOff) {
  Match match;
  MatchUnit* unit = match.units[0][0];
  auto* zone = Match::Place<engine::SphereCollider>("Zone", unit->transform);
  zone->SetRadius(3);
  zone->SetTrigger(true);
  zone->object->SetLayer(2);
  // Kinematic, so that gravity does not pull the zone away from the unit.
  zone->object->Add<engine::Body>()->SetKinematic(true);
  unit->actor->collidersProcessor = zone->object->Add<CollidersProcessor>();
  const auto place = [](const std::string& id, float x) {
    auto* thing = Match::Thing(id, 15);
    thing->transform->SetPosition({x, 0, 0});
    thing->object->SetLayer(2);
    thing->object->Add<engine::BoxCollider>();
    return thing;
  };
  // All three lie within the radius of 3. The one at 1 is the closest but belongs to team 1, so it
  // goes to the enemy's list and near is chosen.
  auto *near = place("near", 1.5f), *far = place("far", -2.5f), *theirs = place("theirs", 1);
  theirs->team = 1;
  match.Run(0.2);
  EXPECT_EQ(unit->actor->Near(), near);
  EXPECT_EQ(unit->actor->EnemyInteractives().size(), 1u);
  unit->actor->SetEnabled(false);
  EXPECT_EQ(unit->actor->Near(), nullptr) << "he could do nothing with it";
  unit->actor->SetEnabled(true);
  match.Run(0.1);
  EXPECT_EQ(unit->actor->Near(), near);

  auto* wall = Match::Place<engine::BoxCollider>("Wall");
  // Between the unit at 0 and near at 1.5, so near is hidden while far on the other side stays in
  // sight.
  wall->transform->SetPosition({0.8f, 0, 0});
  match.Run(0.1);
  EXPECT_FALSE(near->Visible());
  // Without an object the unit uses the one its actor has chosen, which is now far.
  EXPECT_TRUE(unit->Use(nullptr));
  EXPECT_EQ(far->ActorsCount(), 1);

  unit->transform->SetPosition({0, 0, 10});
  match.Run(0.2);
  EXPECT_EQ(far->ActorsCount(), 0);
  EXPECT_EQ(unit->actor->Near(), nullptr);

  unit->actor->SetIsLocal(false);
  unit->transform->SetPosition({0, 0, 0});
  match.Run(0.2);
  unit->Use(far);
  unit->transform->SetPosition({0, 0, 10});
  match.Run(0.2);
  EXPECT_EQ(far->ActorsCount(), 1) << "the copy of another client's unit goes on until that client stops it";
}

TEST(Interaction, AnEnablerCompletesWithoutAnActorAndWithoutTelling) {
  Match match;
  auto* thing = Match::Place<InteractiveSimpleBehaviour>("Thing");
  auto* enabler = thing->object->Add<InteractiveSimpleProcessorObjectEnabler>();
  auto* counted = thing->object->Add<QuestObject>();
  match.Run(0.1);
  // Becoming available is not yet completion.
  counted->SetAvailable(true, false);
  EXPECT_FALSE(thing->Completed());
  engine::ExpectedError error("lastActor is NULL");
  enabler->SetCompleted();
  EXPECT_TRUE(thing->Completed());
  // The thing completes, but with no actor behind it the quest object is not counted as done.
  EXPECT_FALSE(counted->completed);
  EXPECT_EQ(match.connectors[0]->sent, Lines{});
}

}  // namespace

}  // namespace Morvik
