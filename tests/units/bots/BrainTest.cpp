/*
 * Checks how a brain queues and runs its actions, how patrols choose their points, and how
 * interest points and priorities answer by team. Many cases plan actions on a NotingBrain, let it
 * think, and compare a string with one word for each thought, so that order and empty thoughts
 * both count. The factory makes an action, AddAction queues it, one Update hands it over, and the
 * following ones let it ask the brain to move, follow or search. A false answer keeps a move or a
 * follow going. Thinking does not advance the clock; only the Yard does, so waiting is checked
 * apart from thinking.
 */
#include "engine/content/Resources.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/NotImplemented.h"
#include "tests/support/Blanks.h"
#include "tests/units/bots/Brains.h"
#include "units/bots/AIPrioritySettingsMono.h"
#include "units/bots/AISettings.h"
#include "units/bots/InterestPointAI.h"
#include "units/bots/ReferenceAIPriority.h"
#include "units/controllers/PlayerState.h"
#include "units/navigation/Way.h"
#include "units/navigation/WaysContainer.h"

namespace Morvik {

namespace {

using engine::Vector3;

TEST(Brain, HandsOverInOneThoughtAndBeginsInTheNext) {
  Yard yard;
  auto* brain = NotingBrain::OfNewUnit();
  // This search is queued under another behaviour than the default Calmness, and search1 shows in
  // none of the strings below.
  brain->Plan({AIAction::Search, true}, false, AIBehaviourName::Aggression);
  EXPECT_EQ(brain->Think(3), "- - -");
  brain->PlanMove(1);
  brain->Plan({AIAction::Search, false});
  brain->answer = false;
  // The first thought hands the move over and asks nothing; the false answer then keeps it asking.
  // Once the answer is true, one more move1 ends it, the next thought goes on handing over the
  // search, and only then comes search0.
  EXPECT_EQ(brain->Think(3), "- move1 move1");
  brain->answer = true;
  EXPECT_EQ(brain->Think(5), "move1 - search0 - -");
}

TEST(Brain, KeepsOneWaitingActionOfAKind) {
  Yard yard;
  auto* brain = NotingBrain::OfNewUnit();
  brain->PlanMove(1);
  brain->Plan({AIAction::Search});
  // The second move displaces the first, which still waits, and takes its place at the end of the
  // queue. So move1 is never asked, and the search comes before move2.
  brain->PlanMove(2);
  EXPECT_EQ(brain->Think(5), "- search0 - move2 -");

  // What is handed over runs, even if it is displaced.
  brain->PlanMove(3);
  // This one thought takes move3 out of the queue without asking it yet. Without it, move4 would
  // find move3 still waiting and replace it, as move2 replaced move1.
  EXPECT_EQ(brain->Think(1), "-");
  brain->PlanMove(4);
  EXPECT_EQ(brain->Think(4), "move3 - move4 -");
}

TEST(Brain, StoppingEndsTheFirstThatWaitsAndNeverTheRunningOne) {
  Yard yard;
  auto* brain = NotingBrain::OfNewUnit();
  brain->answer = false;
  // The pointer is kept because, while the answer is false, this move ends only when End is called
  // on it.
  AIActionBase* running = brain->PlanMove(1);
  brain->Think(2);
  brain->Plan({AIAction::Search}, true);
  // With stopCurrent set, this call ends the search that waits, not the move that runs, so move1
  // is still asked twice below.
  brain->PlanMove(2, true);
  EXPECT_EQ(brain->Think(2), "move1 move1");
  running->End();
  // An ended action is still handed over and asked once: search0 shows a single time although the
  // answer is false, while move2, which nobody ended, is asked again.
  EXPECT_EQ(brain->Think(5), "- search0 - move2 move2");
  brain->PlanMove(3);
  // Move2 is running and move3 is waiting here; clearing drops both, so even the false answer
  // brings no further move2.
  brain->ClearActions();
  EXPECT_EQ(brain->Think(3), "- - -");
}

TEST(Brain, WaitsWhileItsUnitIsOffOrNobodyPlays) {
  Yard yard;
  auto* brain = NotingBrain::OfNewUnit();
  auto* unit = brain->GetComponent<IUnitController>();
  brain->PlanMove(1);
  // Thoughts of a disabled unit do not even hand over the waiting move. That is why the string at
  // the end starts with "-" and not with move1.
  unit->SetEnabled(false);
  EXPECT_EQ(brain->Think(3), "- - -");
  unit->SetEnabled(true);
  yard.game->AssignCurrent(nullptr);
  EXPECT_EQ(brain->Think(3), "- - -");
  yard.game->AssignCurrent(unit);
  EXPECT_EQ(brain->Think(2), "- move1");

  // The message has two spaces after "action" because a null action has no text to print. The
  // expectation has to stand before the Plan that raises the error.
  engine::ExpectedError error("Action is null for [Calmness] action  to Bot");
  brain->Plan({AIAction::Attack});
  EXPECT_THROW(brain->PanicDistance(), engine::NotImplemented);
}

TEST(Brain, ActionsEndOnTime) {
  Yard yard;
  Ref<NotingBrain> brain = NotingBrain::OfNewUnit();
  Ref<UnitControllerBase> prey = Yard::Place<UnitControllerBase>("Prey");
  IActionsFactory* factory = BehaviourBase::ActionsFactory();
  // The flag says whether the action ends once its second is over. The two follows with a time of
  // -1 and the search go on to the last check.
  const std::pair<Ref<AIActionBase>, bool> cases[] = {
      {factory->CreateAction({AIAction::Rest, 1.0f, brain.Get()}), true},
      {factory->CreateFollow(prey->transform, brain, 1, 1), true},
      {factory->CreateFollow(prey.Get(), brain, 1), true},
      {factory->CreateUse(brain, nullptr, 1), true},
      {factory->CreateFollow(prey->transform, brain, -1, 1), false},
      {factory->CreateFollow(prey.Get(), brain, -1), false},
      {factory->CreateSearch(true, 1, brain), false},
  };
  // With a false answer no follow can end by arriving, so what ends here has ended by time.
  brain->answer = false;
  // The waits add up to 0, 0.9, 1.02 and 12.02 seconds. The flagged actions must therefore be
  // running in the first two rounds and ended in the last two.
  for (const double wait : {0.0, 0.9, 0.12, 11.0}) {
    yard.Run(std::min(wait, 0.12));
    // What exceeds 0.12 seconds passes in one long frame: 11.0 becomes 0.12 in ordinary frames and
    // one frame of 10.88.
    if (wait > 0.12) yard.Frame(wait - 0.12);
    for (const auto& [action, ends] : cases) {
      action->Process();
      EXPECT_EQ(action->Ended, ends && yard.clock.Now() > 1) << action->ToString();
    }
  }
  // The endless follow still counts its time, and 12.02 is already past the 10 it prints as its
  // limit without ending it.
  EXPECT_EQ(cases[4].first->ToString(),
            "[Action::Follow; Parameters: Target: Prey, Time: 12.02/10, Inf: True (4=>[AI] Bot::False)]");
}

TEST(Brain, TakesItsNextActionWhenItsPreyIsDestroyed) {
  // Both ways of following are tried: by the unit itself and by its bare transform.
  for (const bool asUnit : {false, true}) {
    Yard yard;
    Ref<NotingBrain> brain = NotingBrain::OfNewUnit();
    auto* prey = Yard::Place<UnitControllerBase>("Prey", {7, 0, 0});
    IActionsFactory* factory = BehaviourBase::ActionsFactory();
    brain->AddAction(AIBehaviourName::Calmness,
                     asUnit ? factory->CreateFollow(prey, brain, -1)
                            : factory->CreateFollow(prey->transform, brain, -1, 1),
                     false);
    brain->PlanMove(1);
    brain->answer = false;
    EXPECT_EQ(brain->Think(3), "- follow7 follow7");
    engine::Scenes::Destroy(prey->object);
    yard.Run(0.1);
    // The follow had no time limit and a false answer, so only the loss of its prey can end it.
    // The first thought ends it without asking, the second hands over the move, the third asks it.
    EXPECT_EQ(brain->Think(3), "- - move1");
  }
}

// Four points at x = 0, 1, 2, 3, without numbers.
Way* FourPoints(Yard& yard, const std::string& mode) {
  std::string points;
  for (const char* x : {"0", "1", "2", "3"}) {
    // The comma goes before each point but the first, which keeps the list valid JSON.
    points += std::string(points.empty() ? "" : ",") +
              R"({"Waypoint": {}, "Transform": {"position": {"x": )" + x + "}}}";
  }
  return yard
      .Make(R"({"tag": "Way", "Way": {"mode": ")" + mode + R"("}, "children": {"P": [)" + points + "]}}")
      ->Get<Way>();
}

// Keeps only the digits of what was asked, so "- move0 - move1" becomes "01". This works because
// the points lie at single-digit places; a search would leave its digit too.
std::string Visits(NotingBrain* brain, int32_t thoughts) {
  std::string visits = brain->Think(thoughts);
  std::erase_if(visits, [](char c) { return c < '0' || c > '9'; });
  return visits;
}

TEST(Patrol, KeepsAllPointsOfAPass) {
  // In PingPong the far point is visited twice at the turn, but point 0 only once: 0123 3210 12. A
  // start of -1 walks from point 0, and 9, which lies past the last point, gives 3, 2, 1 in
  // reverse.
  const struct {
    std::string mode;
    int32_t start;
    bool reverse;
    std::string visits;
  } cases[] = {{"PingPong", 0, false, "0123321012"}, {"PingPong", 0, true, "012332101"},
               {"Cycle", 2, false, "230123012"},     {"OneWay", 1, false, "123"},
               {"Random", 9, true, "321"},           {"OneWay", -1, false, "0123"}};
  for (const auto& [mode, start, reverse, visits] : cases) {
    Yard yard;
    // Zeros are scripted before the patrol is planned, so that its course does not depend on
    // chance.
    for (int i = 0; i < 20; i++) yard.random.Script({0});
    auto* brain = NotingBrain::OfNewUnit();
    brain->Plan({AIAction::Patrol, FourPoints(yard, mode), start, reverse});
    // At least five visits are compared, so a pass that should stop after "123" fails if it goes
    // on. Of the endless modes only the expected beginning is compared.
    EXPECT_EQ(Visits(brain, 26).substr(0, std::max<size_t>(visits.size(), 5)), visits) << mode << start;
  }
}

TEST(Patrol, BeginsAtTheNearestPointAndRestsWhereTheDiceSay) {
  Yard yard;
  FourPoints(yard, "OneWay");
  Yard::Place<WaysContainer>("Ways");
  Ref<NotingBrain> brain = NotingBrain::OfNewUnit();
  // From 1.2 the point at 1 is 0.2 away and the point at 2 is 0.8 away, so the patrol begins at 1
  // and leaves out 0.
  brain->Transform()->SetPosition({1.2f, 0, 0});
  brain->GameObject()->Add<AISettings>()->wayIndex = 0;
  yard.Run(0.02);
  yard.random.Script({1, 1, 0});
  for (const char* visit : {"1", "2", "3"}) {
    EXPECT_EQ(Visits(brain, 10), visit);
    // Ten thoughts in a row bring no second visit because the clock stands still. After 4.9
    // seconds the unit still rests; 0.2 more make 5.1, and the next round finds it at the next
    // point.
    yard.Frame(4.9);
    EXPECT_EQ(Visits(brain, 10), "");
    yard.Frame(0.2);
  }
}

// An object to use whose answers the test sets by hand. Its inUse is also written by
// Worker::StartUse, which is how the brain sees that its use has begun.
class Lever : public BlankInteractive {
 public:
  bool completed = false, available = true, inUse = false;
  engine::Transform* Transform() override { return transform; }
  bool Completed() override { return completed; }
  bool GetAvailable() override { return available; }
  bool IsBeingUsed(IActor*) override { return inUse; }
  engine::Event<>& OnComplete() override { return onComplete_; }

 private:
  engine::Event<> onComplete_;
};

class Worker : public UnitControllerBase {
 public:
  bool isWilling = true;
  int32_t starts = 0;
  bool StartUse(IInteractive* target, float) override {
    starts++;
    // Notes the outcome on the lever and returns it in one step. The target must be a Lever, since
    // the cast is not checked.
    return As<Lever>(target)->inUse = isWilling;
  }
};

TEST(Brain, UsesAnObjectUntilItIsComplete) {
  Yard yard;
  auto* worker = Yard::Place<Worker>("Worker");
  AI* brain = AI::Create(worker->object);
  auto* lever = Yard::Place<Lever>("Lever", {3, 2.7f, 0});
  auto* other = Yard::Place<Lever>("Other", {3.01f, 0, 0});
  // At 3.01 the object is out of reach, and Use reports at once that it is done, without a start.
  // The lever is 3 away on the ground and about 4.04 in space, yet it is used: height does not
  // count here.
  EXPECT_TRUE(brain->Use(other));
  EXPECT_FALSE(brain->Use(nullptr));
  EXPECT_EQ(worker->starts, 0);

  EXPECT_FALSE(brain->Use(lever));
  // The second call finds the lever in use and only waits, so there is still one start.
  EXPECT_FALSE(brain->Use(lever));
  EXPECT_EQ(worker->starts, 1);
  lever->completed = true;
  lever->OnComplete()();
  EXPECT_TRUE(brain->Use(lever));
  // The brain listens to OnComplete while it uses an object, and must leave no listener behind.
  EXPECT_TRUE(lever->OnComplete().IsEmpty());

  // It lets go of one for another, also when that is refused.
  lever->completed = false;
  EXPECT_FALSE(brain->Use(lever));
  other->transform->SetPosition({});
  worker->isWilling = false;
  EXPECT_TRUE(brain->Use(other));
  EXPECT_TRUE(lever->OnComplete().IsEmpty() && other->OnComplete().IsEmpty());
}

TEST(InterestPoints, PlacesServeTheirTeamAndUnitsAttractTheOthers) {
  Yard yard;
  const auto visits = [](IInterestPointAI* point, int32_t team) {
    auto* brain = NotingBrain::OfNewUnit(team);
    // A point that accepts is executed twice, yet the string shows a single follow5, so a repeated
    // visit does not queue up. If the first is refused, the second is not tried.
    const bool accepted = point->Execute(brain) && point->Execute(brain);
    EXPECT_EQ(point->GetAvailable(int64_t{team}), accepted);
    EXPECT_EQ(brain->Think(4), accepted ? "- follow5 - -" : "- - - -");
    return accepted;
  };
  auto* place = Yard::Place<InterestPointAI>("Well", {5, 0, 0});
  EXPECT_TRUE(visits(place, 0));
  EXPECT_FALSE(visits(place, 1));
  // Team -1 opens the place to others: team 1, refused a moment ago, is now accepted.
  place->team = -1;
  EXPECT_TRUE(visits(place, 1));
  place->object->SetActive(false);
  EXPECT_FALSE(place->GetAvailable());

  auto* unit = Yard::Place<UnitControllerBase>("Anna", {5, 0, 0});
  // A unit answers the other way round: it refuses team 0 and attracts team 1.
  EXPECT_FALSE(visits(unit, 0));
  EXPECT_TRUE(visits(unit, 1));
}

struct Survivor : BlankPlayer {
  PlayerState state = PlayerState::Normal;
  PlayerState State() override { return state; }
};

TEST(InterestPoints, AUnitIsOneWhileItsPlayerIsOnHisFeet) {
  Yard yard;
  auto* unit = Yard::Place<UnitControllerBase>("Anna");
  EXPECT_TRUE(unit->GetAvailable() && !unit->GetCompleted());
  auto* player = New<Survivor>();
  unit->SetPlayer(player);
  std::string answers;
  for (int32_t state = 0; state <= 6; state++) {
    player->state = static_cast<PlayerState>(state);
    // One letter for each state, asked in this order: "a" for available, otherwise "c" for
    // completed, "-" for neither. The result reads 0, 1 and 6 available, 4 and 5 completed, 2 and
    // 3 neither.
    answers += unit->GetAvailable() ? "a" : unit->GetCompleted() ? "c" : "-";
  }
  EXPECT_EQ(answers, "aa--cca");
}

TEST(Priorities, AreFoundByTeamWhichTheStoredFormLacks) {
  TestClient client({.files = {{"Priorities.json", R"({"class": "ReferenceAIPriorities", "items": [
      {"id": "a", "settings": {"items": [{"id": "default"}]}},
      {"id": "b", "team": 1, "settings": {"items": [{"id": "default"},
          {"id": "attack", "weight": [5, 6, 7], "checkOnAdd": true, "interactDistance": 9}]}},
      {"id": "c", "team": 1, "settings": {"items": [{"id": "default"}]}}]})"}}});
  auto* priorities = engine::Resources::Load<ReferenceAIPriorities>("Priorities");
  ASSERT_EQ(priorities->GetByTeam(1), (std::vector{priorities->items[1], priorities->items[2]}));
  EXPECT_TRUE(priorities->GetByTeam(2).empty());

  // Cloning reports each addition: three items and their four settings (one, two and one) make 7.
  engine::ExpectedError additions("Add reference: ", 7);
  auto* copy = As<ReferenceAIPriorities>(priorities->Clone());
  // The copy has lost its teams, so all three items are found under team 0, though two of them
  // were loaded with team 1.
  EXPECT_EQ(copy->GetByTeam(0).size(), 3u);
  ReferenceAIPrioritySetting* attack = copy->items[1]->Settings()->GetSetting("attack");
  EXPECT_EQ(
      std::tuple(attack->weight->min, attack->weight->max, attack->checkOnAdd, attack->interactDistance),
      std::tuple(5, 7, true, 9));
  engine::ExpectedError error("Can't find resource: 'door'");
  // An unknown id is reported and then answered with the "default" setting, not with null.
  EXPECT_EQ(copy->items[1]->Settings()->GetSetting("door")->Id(), "default");
}

}  // namespace

}  // namespace Morvik
