/*
 * Lets several online clients meet in one room within one process and checks what each of them
 * hears. Clients join, spawn units and raise events; nothing arrives until Run or Settle lets time
 * pass, after which Heard gives what has come in since it was last asked. The first to join is the
 * master, and much here turns on what only he may do and on who takes over when he leaves. The
 * last test plays a longer match twice and compares the two records.
 */
#include "combat/interaction/InteractionAction.h"
#include "online/connector/NetEventsDispatcher.h"
#include "tests/online/OnlineClient.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "world/rules/GamePhase.h"

namespace Morvik::test {
namespace {

using engine::Client;
using engine::LogRecorder;
using testing::ElementsAre;
using testing::IsEmpty;

using RoomMatch = OnlineTest;

TEST_F(RoomMatch, EventsReachAllOrTheOthersUpToCode200) {
  OnlineClient& anna = Join("Anna");
  OnlineClient& bob = Join("Bob");
  bob.connector->SendNetEvent(NetEvent::Hit, {1, InteractionAction::Complete});
  bob.connector->SendNetEventToOthers(NetEvent::Attack, {});
  // The codes 200 and 201 lie on either side of the limit: the first arrives and the second
  // reaches nobody, not even Bob.
  bob.Raise(NetEvent{201});
  bob.Raise(NetEvent{200});
  EXPECT_THAT(bob.Heard(), IsEmpty()) << "not inside the call";
  Settle();
  EXPECT_THAT(anna.Heard(), ElementsAre("Bob: Hit 1 2", "Bob: Attack", "Bob: 200"));
  EXPECT_THAT(bob.Heard(), ElementsAre("Bob: Hit 1 2", "Bob: 200"));
}

TEST_F(RoomMatch, NobodySpeaksForTheMasterOrForAnothersUnit) {
  OnlineClient& anna = Join("Anna");
  OnlineClient& bob = Join("Bob");
  // Bob's unit is his own, while the one spawned with true belongs to the room and so to Anna as
  // the master.
  const int32_t annas = anna.Spawn()->ViewID(), bot = anna.Spawn(true)->ViewID(),
                bobs = bob.Spawn()->ViewID();
  // Cleo sends nothing; what she hears shows whether an event was let through.
  OnlineClient& cleo = Join("Cleo");
  // The two flags say from whom the event is accepted. An action on a unit needs the unit's owner,
  // one on the door is open to both, and a hit may name units of others. View 2002 doesn't exist
  // yet, so nobody may speak for it.
  const struct {
    NetEvent netEvent;
    Params parameters;
    bool fromAnna, fromBob;
  } cases[] = {
      {NetEvent::PlayersLoaded, {}, true, false},
      {NetEvent::PlayerConnected, {}, true, false},
      {NetEvent::LoadLevelRequest, {}, true, false},
      {NetEvent::SpawnObject, {}, true, false},
      {NetEvent::Alert, {}, true, false},
      {NetEvent::InteractiveAction, {InteractionAction::Start, bobs}, false, true},
      {NetEvent::InteractiveAction, {InteractionAction::Stop, bot}, true, false},
      {NetEvent::InteractiveAction, {InteractionAction::Complete, "door"}, true, true},
      {NetEvent::PlayerEscaped, {annas}, true, false},
      {NetEvent::PlayerEscaped, {2002}, false, false},
      {NetEvent::QuestObjectComplete, {bobs, "exit"}, false, true},
      {NetEvent::Hit, {annas, bobs}, true, true},
  };
  for (const auto& each : cases) {
    for (auto [sender, isAccepted] : {std::pair(&anna, each.fromAnna), std::pair(&bob, each.fromBob)}) {
      SCOPED_TRACE(std::to_string(&each - cases) + " from " + sender->me->Name());
      LogRecorder log;
      sender->Raise(each.netEvent, each.parameters);
      Run(0.04);
      EXPECT_EQ(cleo.Heard().size(), size_t{isAccepted});
      // A refused event leaves exactly one line in the log, and an accepted one none.
      EXPECT_EQ(log.Count("is refused"), !isAccepted);
    }
  }

  // That view was looked up before it existed.
  bob.Raise(NetEvent::PlayerEscaped, {bob.Spawn()->ViewID()});
  Settle();
  EXPECT_THAT(cleo.Heard(), ElementsAre("Bob: PlayerEscaped 2002"));
}

TEST_F(RoomMatch, TheMasterLeavesBeforeHeHasLoaded) {
  OnlineClient& anna = Join("Anna");
  OnlineClient& bob = Join("Bob");
  OnlineClient& cleo = Join("Cleo");
  const int32_t own = anna.Spawn()->ViewID(), bot = anna.Spawn(true)->ViewID();
  EXPECT_TRUE(anna.UnitOf(own)->IsMe());
  Settle();
  EXPECT_FALSE(bob.UnitOf(bot)->IsLocal());

  End(anna);
  Settle();
  for (OnlineClient* client : {&bob, &cleo}) {
    // The new master also reports Anna as loaded, since she left before doing so and the others
    // would wait for her.
    EXPECT_THAT(client->Heard(), ElementsAre("master Bob", "bot Anna(AI)", "Bob: PlayerLoaded Anna 1"));
    EXPECT_EQ(client->UnitOf(own), nullptr);
    EXPECT_EQ(client->scenes.All<SyncPUN2>().size(), 1u);
    // Anna's own unit goes with her, but the bot stays and is run by Bob alone. He controls it
    // without it being his player.
    EXPECT_EQ(client->UnitOf(bot)->IsLocal(), client == &bob);
    EXPECT_FALSE(client->UnitOf(bot)->IsMe());
    // Still three, because Anna's record lives on as a bot.
    EXPECT_EQ(client->connector->PlayersCount(), 3);
  }

  // Cleo counts as loaded before she leaves, so this time no PlayerLoaded follows.
  bob.connector->Players()["Cleo"]->SetLoaded(true);
  End(cleo);
  Settle();
  EXPECT_THAT(bob.Heard(), ElementsAre("bot Cleo(AI)"));
}

TEST_F(RoomMatch, WhoHasReachedHisEndKeepsHisNameWhenHeLeaves) {
  OnlineClient& anna = Join("Anna");
  OnlineClient& bob = Join("Bob");
  OnlineClient& cleo = Join("Cleo");
  for (const char* name : {"Bob", "Cleo"}) anna.connector->Players()[name]->SetLoaded(true);
  // Escaped is an end and keeps the plain name; Imprisoned is not, so Cleo is replaced by an AI.
  anna.connector->Players()["Bob"]->SetState(PlayerState::Escaped);
  anna.connector->Players()["Cleo"]->SetState(PlayerState::Imprisoned);
  End(bob);
  End(cleo);
  Settle();
  EXPECT_THAT(anna.Heard(), ElementsAre("bot Bob", "bot Cleo(AI)"));
}

TEST_F(RoomMatch, DataWithAnothersIdOrNoneTakesOverNoRecord) {
  // Accepts each player under the username given, which lets Eve into the room with Anna's id.
  carrier.server.check = [](const std::string&, const std::string& username, const std::string&) {
    return username;
  };
  OnlineClient& anna = Join("Anna");
  OnlineClient& eve = Add("Eve");
  eve.maps->draws = {"A"};
  eve.me->SetId("Anna");
  eve.Connect();
  Settle();
  // Without Eve in the room the rest would prove nothing.
  ASSERT_EQ(anna.Room()->participants.size(), 2u);
  End(eve);
  OnlineClient& bob = Join("Bob");
  // Bob's data are a number, so no id can be read from them.
  bob.Of<engine::RoomService>().Introduce("Bob", {{"data", 5}});
  End(bob);
  LogRecorder log;
  Settle();
  EXPECT_EQ(log.Count("is refused"), 1);
  EXPECT_EQ(anna.connector->Players()["Anna"]->Name(), "Anna");
  // Had either of them taken over Anna's record, a bot under her name would be heard here.
  EXPECT_THAT(anna.Heard(), IsEmpty());
}

TEST_F(RoomMatch, OnlyTheMasterMakesObjectsOfTheRoom) {
  Join("Anna");
  engine::ExpectedError error("Go is null: Unit");
  // Anna joined first and is the master, so Bob gets no unit but an error.
  EXPECT_EQ(Join("Bob").Spawn(true), nullptr);
}

TEST_F(RoomMatch, TheRulesHearThePhaseOnlyFromTheMaster) {
  OnlineClient& anna = Join("Anna");
  OnlineClient& bob = Join("Bob");
  auto* events = bob.Make(R"({"NetEventsDispatcher": {}})")->Get<NetEventsDispatcher>();
  MessageRecorder messages(StaticType::NetEventsDispatcher);
  Run(frame);
  anna.Raise(NetEvent::GamePhase, {GamePhase::Game});
  events->RaiseEventAll(NetEvent::GamePhase, {GamePhase::Result});
  events->RaiseEvent(NetEvent::Timer, {5});
  Settle();
  // The only phase to arrive is Anna's Game, which is written as 1. Bob's own Result doesn't reach
  // his rules, although he sent it to all.
  EXPECT_THAT(messages.Texts(), ElementsAre("NetMessageReceive GamePhase, 1"));
  EXPECT_EQ(anna.Heard().back(), "Bob: Timer 5");
}

// Five find one room, walk and raise events; the master and another one leave. Returns all that was heard.
class FiveClients : public OnlineTest {
 public:
  std::vector<std::string> Play(uint64_t seed) {
    carrier.delay = 0.1;
    // Each client gets its own seed, from 3 to 7 for a seed of 3, so they act differently but
    // repeatably.
    for (const char* name : {"Anna", "Bob", "Cleo", "Dan", "Eve"}) Join(name, seed + clients.size()).Spawn();
    const int32_t bot = clients[0]->Spawn(true)->ViewID();
    for (int32_t step = 0; step < 100; step++) {
      if (step == 40) End(*clients[0]);
      // End takes the client out of the list. With Anna gone since step 40, index 2 is Dan and no
      // longer Cleo.
      if (step == 70) End(*clients[2]);
      for (const auto& client : clients) Act(*client, step);
      Run(frame);
    }
    // Events and positions travel with a delay, so the last ones need time before the clients can
    // agree.
    Run(2);

    std::vector<std::string> log;
    OnlineClient& first = *clients[0];
    const std::vector<std::string> heard = first.connector->heard;
    EXPECT_GT(heard.size(), 30u);
    EXPECT_THAT(NamesOf(first), ElementsAre("Anna(AI)", "Bob", "Cleo", "Dan(AI)", "Eve"));
    for (const auto& client : clients) {
      EXPECT_EQ(NamesOf(*client), NamesOf(first));
      EXPECT_EQ(client->Room()->master->nickname, "Bob");
      EXPECT_EQ(client->connector->heard, heard);
      // The units of Bob, Cleo and Eve and the bot are left.
      EXPECT_EQ(client->scenes.All<SyncPUN2>().size(), 4u);
      for (int32_t viewId : {bot, 2001, 3001, 5001}) {
        const engine::Vector3 position = client->UnitOf(viewId)->transform->Position();
        // Shows that the units have really walked; if they all stood at the origin, the comparison
        // below would pass for nothing.
        EXPECT_GT(position.Length(), 1);
        EXPECT_LT(position.DistanceTo(first.UnitOf(viewId)->transform->Position()), 0.01f);
        log.push_back(Value(position).ToText());
      }
    }
    log.insert(log.end(), heard.begin(), heard.end());
    return log;
  }

 private:
  // The base class demands a body. An empty one allows the match to be created by hand and played
  // through Play.
  void TestBody() override {}
  static void Act(OnlineClient& client, int32_t step) {
    Client::Scope scope(client);
    // A client moves only the units it controls, so the bot is walked by Anna first and by Bob
    // after she has left.
    for (SyncPUN2* unit : client.scenes.All<SyncPUN2>()) {
      if (unit->IsLocal())
        unit->transform->Move({client.random.Float(0, 0.1f), 0, client.random.Float(-0.1f, 0.1f)});
    }
    if (client.random.Int(0, 5) == 0) client.Raise(NetEvent::Hit, {step});
  }
  static std::vector<std::string> NamesOf(OnlineClient& client) {
    std::vector<std::string> names;
    for (auto [id, player] : client.connector->Players()) names.push_back(player->Name());
    return names;
  }
};

TEST(FiveInOneProcess, AgreeOnEverythingAndDoSoAgainWithTheSameSeed) {
  const std::vector<std::string> log = FiveClients().Play(3);
  // The records are compared as exact text, without the tolerance used between clients. Randomness
  // from anywhere but the clients' seeded generators would show here.
  EXPECT_EQ(FiveClients().Play(3), log);
}

}  // namespace
}  // namespace Morvik::test
