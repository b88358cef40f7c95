/*
 * Checks how bots fill a room, how they are spawned after the level has loaded, and how the
 * dispatchers take over players. A Lobby puts a SmallRoom and a dispatcher into a Yard; the tests
 * send the room's messages and let time pass in frames of a second, then count bots and spawns.
 * The auto spawner is checked apart, by counting how often it asks for a way.
 */
#include "engine/objects/NotImplemented.h"
#include "online/connector/NetEvent.h"
#include "tests/support/Blanks.h"
#include "tests/units/Yard.h"
#include "units/bots/AIAutoSpawner.h"
#include "units/bots/AIDispacther.h"
#include "units/bots/AIDispatcherBase.h"
#include "units/navigation/IWays.h"

namespace Morvik {

namespace {

// Like the real ones, it can neither check its start nor spawn.
class SmallRoom : public BlankConnector {
 public:
  int32_t players = 0, spawns = 0;
  int32_t MaxPlayersCount() override { return 10; }
  int32_t PlayersCount() override { return players; }
  void CheckOnStart() override { throw engine::NotImplemented("CheckOnStart"); }
  engine::SceneObject* SpawnWithTeam(bool, const std::string&) override {
    // Counted before the throw, so spawns holds the attempts.
    spawns++;
    throw engine::NotImplemented("SpawnWithTeam");
  }
};

// The Yard base is built first, then room and bots are placed, and only then does the
// constructor's body run. So the number of players is set before the first frame.
struct Lobby : Yard {
  explicit Lobby(int32_t players) {
    room->players = players;
    Run(0.3);  // the profile loads
  }
  void CountDown(int32_t seconds) {
    room->Event(Message::NetMessageReceive, {NetEvent::PrepareToStartBattle, seconds});
  }
  // In frames of a second.
  void Wait(int32_t seconds) {
    for (int32_t i = 0; i < seconds; i++) Frame(1);
  }

  Ref<SmallRoom> room = Place<SmallRoom>("Room");
  Ref<AIDispacther> bots = Place<AIDispacther>("Bots");
};

TEST(BotDispatcher, FillsTheRoomAsTheStartNears) {
  // The nearer the start, the more bots: with 2 players none at 11 seconds, 2 at 5, and 8 at 1,
  // which fills the 10 places. With 7 players there is room for just 3.
  for (const auto& [players, seconds, bots] :
       {std::tuple{2, 11, 0}, {2, 5, 2}, {2, 1, 8}, {7, 5, 3}, {10, 1, 0}}) {
    Lobby lobby(players);
    // The refusal is expected only where bots join; the bool serves as the count, 1 or 0.
    engine::ExpectedError refusal("CheckOnStart is not implemented", bots > 0);
    lobby.room->Event(Message::JoinRoom, {});
    lobby.CountDown(seconds);
    lobby.Wait(25);  // its timer has stopped
    EXPECT_EQ(lobby.bots->CurrentBots(), bots) << players << " players at " << seconds;
  }
}

TEST(BotDispatcher, AddsBotsWhileItWaitsAndSpawnsThemOnce) {
  Lobby lobby(0);
  engine::ExpectedError check("CheckOnStart is not implemented"), spawn("SpawnWithTeam is not implemented");
  MessageRecorder messages(StaticType::UI);
  lobby.bots->maxBots = 3;
  lobby.room->Event(Message::JoinRoom, {});
  lobby.Wait(9);
  EXPECT_EQ(lobby.bots->CurrentBots(), 0);
  // Earlier messages are dropped, so that the list below holds just what seconds 10 and 11 bring.
  messages.Clear();
  lobby.Wait(2);
  EXPECT_EQ(messages.Texts(), (std::vector<std::string>{"Connected bot_0, 8001", "Connected bot_1, 8002"}));
  lobby.Wait(30);
  EXPECT_EQ(lobby.bots->CurrentBots(), 4);

  lobby.bots->Reaction(Message::LevelLoaded, {});
  // The second message must not start a second round: there are four bots, and in the end four
  // spawns.
  lobby.bots->Reaction(Message::LevelLoaded, {});
  EXPECT_EQ(lobby.room->spawns, 1);
  lobby.Wait(4);
  EXPECT_EQ(lobby.room->spawns, 2);
  lobby.Wait(20);
  EXPECT_EQ(lobby.room->spawns, 4);
}

class CountedWays : public StaticBehaviour, public virtual IWays {
 public:
  int32_t asked = 0;
  Morvik::StaticType StaticType() override { return StaticType::Ways; }
  // Counts the question and gives no way.
  Way* GetRandom() override { return asked++, nullptr; }
  Way* GetByIndex(int32_t) override { return nullptr; }
};

TEST(AutoSpawner, AsksForAWayEveryTenSecondsUntilItHasCountedDown) {
  TestClient client;
  auto* ways = engine::SceneObject::Create("Ways")->Add<CountedWays>();
  auto* spawner = AIAutoSpawner::Create(ways->object);
  // The seconds add up to 9, 11, 31 and 91. Questions at 10, 20 and 30 make three by then; after
  // five the count is 0, and the last minute brings no more.
  for (const auto& [seconds, asked] : {std::pair{9, 0}, {2, 1}, {20, 3}, {60, 5}}) {
    for (int32_t i = 0; i < seconds; i++) client.Frame(1);
    EXPECT_EQ(ways->asked, asked);
    EXPECT_EQ(spawner->count, 5 - asked);
  }
}

struct Leaver : BlankPlayer {
  explicit Leaver(std::string id) : id(std::move(id)) {}
  std::string Id() override { return id; }
  std::string id;
};

TEST(BotDispatcher, TakesOverEachPlayerOnce) {
  Lobby lobby(0);
  for (IAIDispacther* bots :
       std::initializer_list<IAIDispacther*>{lobby.bots, Yard::Place<AIDispatcherBase>("Base")}) {
    // The third player is a new object with a known id, so the players are told apart by id and
    // two remain.
    for (const char* id : {"anna", "ben", "anna"}) bots->AddBot(New<Leaver>(id));
    EXPECT_EQ(bots->Players().size(), 2u);
  }
}

}  // namespace

}  // namespace Morvik
