/*
 * Plays hide-and-hunt matches with several simulated clients and compares what each of them knows.
 * HuntMatch drives them: On and OnAll choose the current client, and the static accessors, such as
 * Hunter or QuestDispatcher, then answer for that one. With starts = false a test has to enter and
 * fill the lobby, load the map and spawn by itself, in that order; otherwise it begins in play.
 * Random draws have fixed seeds, and RunLength picks a short or a full run. The tests cover
 * agreement between clients, the master or a worker quitting, and what remains after many matches.
 */
#include <gmock/gmock.h>

#include <algorithm>

#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "core/messages/Message.h"
#include "economy/tutorials/DataTutorial.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/content/Resources.h"
#include "engine/scene/SceneObject.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/bots/AIDispatcherSkelvane.h"
#include "projects/skelvane/map/cages/MoveToCage.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/support/Census.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunLength.h"
#include "ui/pages/IUI.h"

namespace Morvik {
namespace {

using engine::Vector3;

const std::vector<std::string> fullRoom = {"units.garik", "units.mona", "units.irons", "units.mona",
                                           "units.irons"};

// Looks the object up anew for the current client, so the same number gives each client its own
// copy, and a result shouldn't be kept across clients. The number goes from 0 to 3, as this quest
// has four objects.
InteractiveSimpleBehaviour* Generator(int32_t number) {
  IQuest* quest = BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain");
  return quest->Objects().at(number)->Transform()->object->GetAbove<InteractiveSimpleBehaviour>();
}

// The guard named on keeps the player's client current until the function returns, so both lookups
// find his copy. He gets 0.1 seconds to arrive before he begins. The work is only started here;
// whoever needs it under way has to wait for it.
void Repair(HuntMatch& match, int32_t player, int32_t generator) {
  const auto on = match.On(player);
  match.Move(player, Generator(generator)->transform->PointToWorld({0, 0, -1.2f}));
  match.Run(0.1);
  match.Unit(player)->StartUse(Generator(generator), -1);
}

// Whether all clients get the same answer.
template <class Ask>
bool AllAgree(HuntMatch& match, Ask ask) {
  // A set keeps equal answers once, so one entry means agreement. If two clients say (Knocked, 0)
  // and a third still says (Injured, 40), there are two entries and the result is false. The
  // answer type needs an order, which std::pair brings along.
  std::set<decltype(ask())> answers;
  match.OnAll([&](int32_t) { answers.insert(ask()); });
  return answers.size() == 1;
}

TEST(FiveClients, StartApartAndWithTheHunterEvenIfOneHasNotFinishedTheTutorial) {
  HuntMatch match({.characters = fullRoom, .starts = false});
  match.EnterLobby();
  match.FillLobby();
  // Set back between the full lobby and the loading of the map, so that loading and spawning both
  // meet an unfinished tutorial.
  ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, DataTutorials::mainId)->SetStep(0);
  match.LoadMap();
  match.Spawn();
  EXPECT_TRUE(match.OnEach([] { return HuntMatch::Hunter()->object->IsActive(); }));
  const auto placeOf = [&](int32_t player) { return match.Unit(player)->Transform()->Position(); };
  // Place 0 is the hunter's, so only survivors are compared. As other stays below player, each of
  // the six pairs comes up once.
  for (int32_t player = 1; player < 5; player++) {
    for (int32_t other = 1; other < player; other++) EXPECT_GT(placeOf(player).DistanceTo(placeOf(other)), 2);
  }
}

// In full, a match of ten minutes.
TEST(FiveClients, AgreeOnStatesHitPointsAndGenerators) {
  HuntMatch match({.characters = fullRoom, .delay = 0.05});
  engine::Random random(7);
  std::set<PlayerState> seen;
  // A round runs for at least 0.1 + 1.5 + 2 = 3.6 seconds, so 170 of them make 612 seconds.
  for (int32_t round = 0; round < engine::RunLength(3, 170); round++) {
    match.SetDelay(random.Float(0.05f, 0.2f));
    // The upper bound is exclusive, so the victim is 1 to 4 and the worker is the next survivor
    // round the circle. For victim 3 the worker is 4, and in every third round the other one
    // wounded is 1. The worker himself is never wounded in his own round.
    const int32_t victim = random.Int(1, 5), worker = victim % 4 + 1;
    Repair(match, worker, random.Int(0, 4));
    if (round % 3 == 0) {
      match.Wound(victim, 60);
      match.Wound(worker % 4 + 1, 60);
    }
    // Victim and hunter stand 1.2 apart for a second and a half, and are then put 32 apart along
    // z.
    match.Move(victim, {0, 0, 1.2f});
    match.Move(0, {});
    match.Run(1.5);
    match.Move(0, {0, 0, 22});
    match.Move(victim, {victim * 3.f, 0, -10});
    match.Run(2);

    for (int32_t player = 0; player < 5; player++) {
      SCOPED_TRACE(engine::Text::Format("round {0}, player {1}", round, player));
      // One who gets up by himself just now does so a moment later elsewhere.
      match.RunUntil(
          "all agree",
          [&] {
            // State and hit points are compared as one pair, so both must match at the same
            // moment. The limit of half a second leaves room for the longest delay of 0.2.
            return AllAgree(match, [&] {
              return std::pair(match.Unit(player)->Player()->State(),
                               match.Unit(player)->DamageProcessor()->CurrentHP());
            });
          },
          0.5);
      seen.insert(match.Unit(player)->Player()->State());
    }
    for (int32_t generator = 0; generator < 4; generator++) {
      match.RunUntil(
          "all agree on the generator",
          [&] {
            return AllAgree(match, [&] {
              return std::pair(Generator(generator)->Completed(), Generator(generator)->ActorsCount());
            });
          },
          0.5);
    }
  }
  // Without this the test could pass on five players who were never hurt.
  EXPECT_THAT(seen, testing::IsSupersetOf({PlayerState::Injured, PlayerState::Knocked}));
}

// In the order in which a match passes through them. The value also seeds the delays: Lobby gives
// 1 and Play gives 6.
enum class Moment { Lobby, FullLobby, Loading, Countdown, HuntersHeadStart, Play };

// The master is the hunter, or else a survivor beside a hunter who is a bot.
class TheMasterQuits : public testing::TestWithParam<std::tuple<Moment, const char*>> {};

TEST_P(TheMasterQuits, AndTheMatchGoesOnWithOneHunter) {
  const auto [moment, master] = GetParam();
  // Declared before the match, so it is still there while the match is torn down.
  engine::ExpectedError replaced("SPAWN BOT!!", engine::ExpectedError::anyNumber);
  std::vector<std::string> characters = {master, "units.mona", "units.irons", "units.mona", "units.irons"};
  const bool isHunter = characters[0] == "units.garik";
  // Cut from the end, so the master keeps place 0. In full, a hunter gets four survivors beside
  // him, while a surviving master gets three and leaves the fifth place to the hunter's bot.
  characters.resize(engine::RunLength(3, isHunter ? 5 : 4));
  HuntMatch match({.characters = characters, .delay = 0.15, .starts = false});
  engine::Random random(static_cast<uint64_t>(moment) + 1);
  // Called at every moment, but only the chosen one makes client 0 quit; the others just draw a
  // new delay. The capture moment = moment makes a plain variable of the structured binding, which
  // not every compiler lets a lambda capture.
  const auto quitAt = [&, moment = moment](Moment now) {
    match.SetDelay(random.Float(0.05f, 0.2f));
    if (now != moment) return;
    match.Quit(0);
    match.Run(0.4);
  };
  match.EnterLobby();
  quitAt(Moment::Lobby);
  match.FillLobby();
  match.Run(2.7);
  quitAt(Moment::FullLobby);
  match.RunUntil("the map loads", [] { return HuntMatch::CurrentPage() == Page::Loading; });
  quitAt(Moment::Loading);
  match.LoadMap();
  quitAt(Moment::Countdown);
  match.Run(3.6);
  quitAt(Moment::HuntersHeadStart);
  match.Spawn();
  quitAt(Moment::Play);
  match.Run(1);

  // A survivor who leaves with his unit isn't replaced.
  const size_t survivors = moment == Moment::Play && !isHunter ? 3 : 4;
  match.OnAll([&](int32_t client) {
    SCOPED_TRACE(client);
    EXPECT_EQ(HuntMatch::CurrentPage(), Page::GameMode);
    // A fatal failure leaves only this lambda, so the lines below can rely on a hunter and the
    // other clients are still checked.
    ASSERT_TRUE(HuntMatch::Hunter());
    EXPECT_EQ(HuntMatch::Game()->GetByTeam(1)->size(), 1u);
    EXPECT_EQ(HuntMatch::Game()->GetByTeam(0)->size(), survivors);
    // The hunter is a bot in all cases here, either from the start or in place of the one who
    // quit. Client 1, next after the master, must be the only one to run his AI.
    EXPECT_EQ(HuntMatch::Hunter()->AI() != nullptr, client == 1);
    const auto& gates = BehaviourBase::QuestDispatcher()->GetQuestByID("quests.gates.open")->Objects();
    // The list can hold null entries, so its size would say nothing about the number of gates.
    EXPECT_EQ(std::ranges::count_if(gates, [](IQuestObject* gate) { return gate != nullptr; }), 1);
    EXPECT_EQ(BehaviourBase::QuestDispatcher()->GetQuestByID("quests.fixMain")->Objects().size(), 4u);
  });
}

// Eight of the twelve possible pairs: the countdown and play are tried with both kinds of master,
// the other moments with one.
INSTANTIATE_TEST_SUITE_P(
    FiveClients, TheMasterQuits,
    testing::Values(std::tuple(Moment::Lobby, "units.garik"), std::tuple(Moment::FullLobby, "units.mona"),
                    std::tuple(Moment::Loading, "units.mona"), std::tuple(Moment::Countdown, "units.garik"),
                    std::tuple(Moment::Countdown, "units.mona"),
                    std::tuple(Moment::HuntersHeadStart, "units.garik"),
                    std::tuple(Moment::Play, "units.garik"), std::tuple(Moment::Play, "units.mona")));

// Both his unit's end and his leaving the room ask for a bot, and here no other bot comes before him.
TEST(FiveClients, OneBotReplacesTheHunterInAMatchWithoutBots) {
  engine::ExpectedError replaced("SPAWN BOT!!", engine::ExpectedError::anyNumber);
  HuntMatch match({.characters = {"units.garik", "units.mona", "units.irons", "units.mona", "units.irons"}});
  match.Quit(0);
  match.Run(1);
  match.OnAll([](int32_t) {
    EXPECT_EQ(HuntMatch::Game()->GetByTeam(1)->size(), 1u);
    EXPECT_THAT(HuntMatch::Hunter()->Player()->Name(), testing::EndsWith("(AI)"));
  });
}

TEST(FiveClients, WhoQuitsAtWorkLeavesHisObjectFree) {
  HuntMatch match({.characters = {"units.mona", "units.irons"}, .delay = 0.1});
  Repair(match, 0, 0);
  // With a delay the work begins a little later. Had he quit before that, the object would be free
  // anyway.
  match.RunUntil("he works", [] { return Generator(0)->ActorsCount() == 1; });
  match.Quit(0);
  match.Run(0.5);
  EXPECT_EQ(Generator(0)->ActorsCount(), 0);
  EXPECT_FALSE(Generator(0)->IsBeingUsed(nullptr));
}

// In full, fifty matches. Each ends at another moment of a carry, a rescue and the opening of windows.
TEST(FiveClients, AMatchLeavesNothingBehind) {
  HuntMatch match({.starts = false});
  // Which characters the bots take comes by chance, and the templates of all of them stay loaded.
  engine::Resources::LoadAll<engine::SceneObject>("Models/Units");
  engine::Random random(5);
  // Plays one match from the lobby back to the hangar and counts what is left three seconds later.
  // The two random pauses, up to 0.5 and 0.2 seconds, move the exit to another point of the carry
  // each time.
  const auto play = [&] {
    match.EnterLobby();
    match.FillLobby();
    match.LoadMap();
    match.Spawn();
    Repair(match, 0, 0);
    match.Wound(1, 100);
    match.Run(1);
    match.Move(4, {3, 0, 0});
    match.Move(1, {3, 0, 1});
    match.Run(0.1);
    HuntMatch::Hunter()->StartUse(match.Unit(1)->object->GetBelow<Morvik::MoveToCage>()->Interactive(), 1);
    match.Run(random.Float(0, 0.5f));
    BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::ExitMenu});
    match.Run(random.Float(0, 0.2f));
    BehaviourBase::UI()->Reaction(Message::ToHangar, {});
    match.Run(3);
    // The pools of sounds and effects get an object when something first plays, which comes by chance. So
    // does the lobby, for the voice of each hunter.
    engine::Census census = engine::Census::Take();
    for (const char* pool : {"Services/Sounds", "Services/Effects", "Lobby(Clone)"}) {
      const size_t pooled = match.Client(0).driver.Find(pool)->GetAllBelow<engine::Transform>(true).size();
      // The pooled objects are taken out of the census below, so the comparison at the end can't
      // see them grow. This bound does it instead.
      EXPECT_LT(pooled, 300) << pool;
      census.objects -= pooled;
    }
    return census;
  };
  // A bot's action may still be under way when one of them ends.
  const auto leastOfFive = [&] {
    // Only routines and tweens are the least of five matches. Listeners and objects stay those of
    // the first of them.
    engine::Census least = play();
    for (int32_t i = 0; i < 4; i++) {
      const engine::Census next = play();
      least.routines = std::min(least.routines, next.routines);
      least.tweens = std::min(least.tweens, next.tweens);
    }
    return least;
  };
  for (int32_t i = 0; i < 2; i++) play();  // some things are only made when they are first needed
  const engine::Census atFirst = leastOfFive();
  for (int32_t more = engine::RunLength(0, 45); more > 0; more--) play();
  // In full, the first matches of the two measurements lie 5 + 45 = 50 apart, so one object left
  // behind per match would show as a difference of 50.
  const engine::Census atLast = leastOfFive();
  EXPECT_EQ(atLast.routines, atFirst.routines);
  EXPECT_EQ(atLast.tweens, atFirst.tweens);
  EXPECT_EQ(atLast.listeners, atFirst.listeners);
  EXPECT_EQ(atLast.objects, atFirst.objects);
}

}  // namespace
}  // namespace Morvik
