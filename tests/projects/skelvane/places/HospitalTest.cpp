/*
 * Tests the ways out of the hospital, the elevator and the helicopter, and the screamer that
 * scares survivors. ElevatorMatch restores the power and sets the elevator's timetable on all
 * clients. Its Call notes the time and its When returns the seconds since then, so the times in
 * the elevator tests count from the last call and not from the step before. Things are used either
 * through Finish or, where reach and input matter, by pressing keys.
 */
#include "combat/interaction/InteractiveActor.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/QuestObject.h"
#include "core/messages/Message.h"
#include "engine/animation/Animator.h"
#include "engine/device/Input.h"
#include "engine/maths/Maths.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Client.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/hints/ReferenceHint.h"
#include "projects/skelvane/map/escapes/ElevatorManager.h"
#include "projects/skelvane/map/escapes/ElevatorTrigger.h"
#include "projects/skelvane/map/traps/SimpleScreamer.h"
#include "projects/skelvane/screens/hud/ItemQuestView.h"
#include "projects/skelvane/screens/markers/ItemMapInteractive.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "tests/support/MessageRecorder.h"
#include "units/controllers/PlayerState.h"
#include "world/maps/IMapObject.h"

namespace Morvik {
namespace {

using engine::Vector3;

// The hospital with its power restored, and an elevator that takes 7 seconds and then 2.
class ElevatorMatch : public PlaceMatch {
 public:
  explicit ElevatorMatch(std::vector<std::string> characters = {"units.mona"})
      : PlaceMatch(
            {.characters = std::move(characters), .map = hospital, .battles = 4, .files = WithoutScenery()}) {
    // Each client has its own quest and elevator, so all of them are set. The flag tells which
    // shaft works: true moves elevator1 to the place of elevator2. The list holds the seconds for
    // the first call and for the next.
    OnAll([](int32_t) {
      BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->ForceComplete();
      Lift()->Sync({false, std::vector<int32_t>{7, 2}});
    });
  }

  static ElevatorManager* Lift() { return The<ElevatorManager>(); }
  // Counted from the door of the shaft that works; the cabin is at +z.
  static Vector3 At(float x, float z) { return Lift()->elevator1->transform->PointToWorld({x, 0, z}); }

  // The time is taken after Finish, so it counts from the completed call and not from the start of
  // the action.
  void Call(int32_t player) {
    Finish(player, "elevator.call");
    calledAt_ = Now();
  }
  // Runs until the condition holds, and returns the seconds since the last call.
  double When(const std::function<bool()>& holds) {
    // The 20 seconds count from now, not from the call. If they run out, nothing fails here; the
    // returned time is just too late for the caller's comparison.
    TimeUntil(holds, 20);
    return Now() - calledAt_;
  }

 private:
  static double Now() { return engine::Client::Current().clock.NowExact(); }

  double calledAt_ = 0;
};

TEST(Elevator, OpensByItselfAndTakesWhoeverStandsThere) {
  ElevatorMatch match;
  ElevatorManager* lift = ElevatorMatch::Lift();
  // Read before the first Sync, which moves elevator1 onto it.
  const Vector3 other = lift->elevator2->transform->Position();
  lift->Sync({true, std::vector<int32_t>{7, 2}});
  EXPECT_EQ(lift->elevator1->transform->Position(), other);
  // One negative time makes the whole message void. The waits below still fit the 7 from before: 7
  // + 4 = 11 and 7 + 6 = 13. After the first call the 2 counts, which gives 2 + 4 = 6.
  lift->Sync({true, std::vector<int32_t>{7, -1}});
  EXPECT_EQ(lift->elevator1->transform->Position(), other) << "a senseless timetable is ignored";
  EXPECT_EQ(lift->behaviour->WaitAfterExecute()->min, 11);
  EXPECT_EQ(lift->behaviour->WaitAfterExecute()->max, 13);

  match.Call(1);
  match.Move(2, ElevatorMatch::At(0, -4));
  match.Move(4, ElevatorMatch::At(0, -30));
  const auto button = [] { return PlaceMatch::Thing("elevator.button")->GetAvailable(); };
  // The course after a call with a delay of 7: the sign at 7, the button at 9, the doors by
  // themselves at 17, the departure at 19 and the next call at 32.1.
  EXPECT_NEAR(match.When([&] { return lift->called->IsActive(); }), 7, 0.1);
  EXPECT_TRUE(PlaceMatch::Hears("Coming"));
  EXPECT_NEAR(match.When(button), 9, 0.1);
  EXPECT_NEAR(match.When([&] { return lift->opened->IsActive(); }), 17, 0.1);
  EXPECT_FALSE(button());
  // The exit is enabled for only about a tenth of a second. Player 1, who hasn't moved since his
  // call, is taken then; player 2, four in front of the door, is not.
  EXPECT_NEAR(match.When([&] { return lift->exitCollider->IsEnabled(); }), 19, 0.15);
  EXPECT_NEAR(match.When([&] { return !lift->exitCollider->IsEnabled(); }), 19.1, 0.15);
  EXPECT_TRUE(match.HasEscaped(1));
  EXPECT_FALSE(match.HasEscaped(2));

  // One who comes too late is not shut in.
  match.Move(2, ElevatorMatch::At(0, 1.2f));
  match.Run(0.2);
  EXPECT_THAT(PlaceMatch::The<ElevatorTrigger>()->Units(), testing::ElementsAre(match.Unit(2)->object));
  EXPECT_NEAR(match.When([&] { return lift->behaviour->GetAvailable(); }), 32.1, 0.2);
  EXPECT_EQ(lift->behaviour->WaitAfterExecute()->min, 6);
  match.Run(1.5);
  // The cabin is at +z, so a negative z means that he has been put out in front of the door, and
  // not far from it.
  const Vector3 late = match.Unit(2)->transform->Position() - ElevatorMatch::At(0, 0);
  EXPECT_TRUE(late.z < 0 && late.Length() < 4) << Value(late).ToText();
  EXPECT_TRUE(PlaceMatch::The<ElevatorTrigger>()->Units().empty());
}

TEST(Elevator, TheMapShowsOnlyTheOneThatWorks) {
  ElevatorMatch match;
  ElevatorMatch::Lift()->Sync({true, std::vector<int32_t>{7, 2}});
  std::vector<Vector3> signs;
  for (auto* marker : match.Client(0).scenes.All<ItemMapInteractive>(true)) {
    if (marker->MapObject()->MapIcon().ends_with("Elevator"))
      signs.push_back(marker->MapObject()->MapPoint()->Position());
  }
  // Exactly one sign, and at the swapped shaft; a sign left at the usual place would fail here
  // too.
  EXPECT_THAT(signs, testing::ElementsAre(ElevatorMatch::At(0, 0)));
}

TEST(Elevator, TheButtonOpensItEarlyOnAllClientsAndWorksOncePerCall) {
  ElevatorMatch match({"units.irons", "units.mona"});
  ElevatorManager* lift = ElevatorMatch::Lift();
  // The second call has the shorter delay, so the button is due at 9 seconds for player 2 and at 4
  // for player 1.
  for (const auto& [player, delay] : {std::pair(2, 7), std::pair(1, 2)}) {
    match.Call(player);
    EXPECT_NEAR(match.When([] { return PlaceMatch::Thing("elevator.button")->GetAvailable(); }), delay + 2,
                0.15);
    match.Finish(player, "elevator.button");
    const double pressed = match.When([&] { return lift->opened->IsActive(); });
    EXPECT_LT(pressed, delay + 2.5);
    EXPECT_NEAR(match.When([&] { return match.HasEscaped(player); }), pressed + 2, 0.2);
    // The doors would take another 15 seconds to close, while the result page is expected within
    // 5.
    if (player == 1) break;
    // The same 15.1 seconds as without the button, where the doors open at 17 and the next call is
    // possible at 32.1.
    EXPECT_NEAR(match.When([&] { return lift->closed->IsActive(); }), pressed + 15.1, 0.2);
    EXPECT_FALSE(PlaceMatch::Thing("elevator.button")->GetAvailable());
  }
  match.OnAll([](int32_t) { EXPECT_FALSE(PlaceMatch::Thing("elevator.button")->Available()); });
  match.RunUntil(
      "his match is over", [] { return HuntMatch::CurrentPage() == Page::Result; }, 5);
}

TEST(Elevator, WhoeverHasCalledItCanLeaveAtOnceFromWhereHeStands) {
  ElevatorMatch match;
  match.Call(0);
  match.Move(0, ElevatorMatch::At(-1.3f, -1.3f));
  match.When([] { return PlaceMatch::Thing("elevator.button")->GetAvailable(); });
  match.Run(0.2);
  EXPECT_EQ(As<InteractiveActor>(match.Unit(0)->Actor())->Near(), PlaceMatch::Thing("elevator.button"));
  // A real key press, so the button must be the thing in reach. By itself the elevator would open
  // some 8 seconds after the button becomes available, so opening within 3 is the key's doing.
  match.Client(0).Of<engine::Input>().Press(engine::Key::E);
  match.RunUntil(
      "it leaves", [] { return ElevatorMatch::Lift()->opened->IsActive(); }, 3);
}

TEST(Elevator, TellsWhoeverWaitsHowToLeaveAtOnceAndTakesHimAlongAlsoIfHeLies) {
  ElevatorMatch match;
  match.Move(4, ElevatorMatch::At(0, -30));  // the hunter, who would chase him away
  match.Move(0, ElevatorMatch::At(-1.3f, -1.3f));
  match.Run(0.5);
  match.Call(0);
  // Made after the call, so only hints that come while he waits are recorded.
  MessageRecorder messages(StaticType::UI);
  match.When([] { return PlaceMatch::Thing("elevator.button")->GetAvailable(); });
  match.Run(1.5);
  ASSERT_GT(messages.Count(Message::HintBegin), 0);
  EXPECT_EQ(messages.Last(Message::HintBegin).Get<ReferenceHint>()->Id(), "hints.elevator.leave");
  // About 10.5 seconds after the call, well before the doors open at 17, so he is already lying
  // when the elevator leaves.
  match.Wound(0, 1000);
  match.RunUntil(
      "it has taken him along", [] { return HuntMatch::CurrentPage() == Page::Result; }, 20);
  EXPECT_THAT(match.Client(0).driver.Text("Header/Line"), testing::StartsWith("Victory"));
}

TEST(Elevator, HasNoSignForASecondCallWhileItComes) {
  ElevatorMatch match;
  match.Call(0);
  // He goes away and comes back, so that the sign is decided anew while the elevator is on its
  // way. The same is done below once it can be called again, which takes about 32 seconds.
  match.Move(0, ElevatorMatch::At(0, -9));
  match.Run(0.3);
  match.Move(0, ElevatorMatch::At(-1.3f, -1.3f));
  match.Run(0.3);
  EXPECT_FALSE(PlaceMatch::Thing("elevator.call")->Visible());
  match.Move(0, ElevatorMatch::At(-1.3f, -9));
  match.RunUntil(
      "it can be called again", [] { return ElevatorMatch::Lift()->behaviour->GetAvailable(); }, 40);
  match.Move(0, ElevatorMatch::At(-1.3f, -1.3f));
  match.Run(0.3);
  EXPECT_TRUE(PlaceMatch::Thing("elevator.call")->Visible());
}

TEST(Hospital, TheHelicopterLandsInTheCourt) {
  PlaceMatch match({.map = PlaceMatch::hospital, .files = PlaceMatch::WithoutScenery()});
  match.Complete(0, "quests.find.handset");
  match.Finish(0, "antenna");
  match.Finish(0, "telephone");
  match.RunUntil(
      "it has landed", [] { return PlaceMatch::Thing("helicopter")->GetAvailable(); }, 31);
  EXPECT_EQ(PlaceMatch::Thing("helicopter")->textKey, "actions.heli.exitHospital.label");

  // He runs along its side, from which he must not slide away when he lets go.
  auto& input = match.Client(0).Of<engine::Input>();
  match.Move(0, PlaceMatch::Thing("helicopter")->transform->Parent()->PointToWorld({-1.5f, 0, -1.6f}));
  match.Run(0.15);
  for (const auto& [key, seconds] : {std::pair{engine::Key::A, 0.3}, {engine::Key::E, 1.5}}) {
    input.Press(key);
    match.Run(seconds);
    input.Release(key);
  }
  // The key has to have begun the action by itself; only then does Finish bring it to its end.
  EXPECT_EQ(match.Unit(0)->CurrentInteractive(), PlaceMatch::Thing("helicopter"));
  match.Finish(0, "helicopter");
  EXPECT_TRUE(match.HasEscaped(0));
}

TEST(Hospital, AScreamerScaresTheFirstSurvivorWhoPasses) {
  PlaceMatch match({.map = PlaceMatch::hospital});
  const Vector3 place = PlaceMatch::The<SimpleScreamer>()->transform->Position();
  // TimeUntil gives up after a second, so less than 0.9 means that the shriek was heard.
  // Afterwards the player is taken away, the hunter and the survivors to opposite ends, and two
  // seconds let the sound die down before the next one comes.
  const auto screamsAt = [&](int32_t player) {
    match.Move(player, place);
    const bool heard = match.TimeUntil([] { return PlaceMatch::Hears("Shriek"); }, 1) < 0.9;
    match.Move(player, {player * 2.f, 0, player == 4 ? 14.f : -30.f});
    match.Run(2);
    return heard;
  };
  // The order matters: the hunter goes first and must not use the screamer up, the next survivor
  // sets it off, and the one after him finds it spent.
  EXPECT_FALSE(screamsAt(4)) << "the hunter";
  EXPECT_TRUE(screamsAt(0));
  EXPECT_FALSE(screamsAt(1));
}

}  // namespace
}  // namespace Morvik
