/*
 * Plays whole matches over a simulated network, with a first client as master of the room and,
 * where needed, a second one that takes over. Players are made locally and announced as net
 * events; the dispatcher passes these to the rules, which send announcements, timers, scores and
 * results to the UI, where the recorder picks them up. Waiting takes 2 s and the game 1 s, so the
 * lengths of the runs are matched to these phases.
 */
#include "world/rules/BattleRoyaleProcessor.h"
#include "world/rules/GameRules.h"

#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"
#include "online/sync/SingleNetPlayer.h"
#include "online/sync/TeamNet.h"
#include "projects/samples/hub/PlainPlayer.h"
#include "tests/support/Network.h"
#include "tests/world/Listening.h"
#include "world/flow/GameManager.h"
#include "world/rules/INetEventsDispatcher.h"

namespace Morvik {

namespace {

// Of a player who joins the room of another.
class FollowersGame : public GameManager {
 public:
  IPlayer* MyPlayer() override { return me_; }

 private:
  // Denies being master, so that the rules of the second client don't lead from the beginning.
  struct Follower : Samples::PlainPlayer {
    bool Master() override { return false; }
  };
  Ref<Follower> me_ = New<Follower>();
};

class GameRulesTest : public testing::Test, public engine::Network<TestClient> {
 protected:
  using Network::Run;

  // The master of a room in which nobody else is.
  GameRulesTest() {
    client.Make(R"({"GameManager": {}, "SimpleScenesManager": {}})");
    client.Run(0.5);
    connector->Connect("");
    Run(0.2);
  }
  // The frame lets the event make its way through the room before the caller looks at the result.
  void Raise(NetEvent netEvent, const Params& parameters) {
    room->RaiseEventAll(netEvent, parameters);
    Run(frame);
  }
  INetPlayer* Join(const std::string& name, int32_t id) {
    auto* player = SceneObject::Create(name)->Add<SingleNetPlayer>();
    Run(frame);
    player->SetNickName(name);
    // Name, id and team have to be set before the announcement, which hands over this player. The
    // team follows from the id: Anna (1) and Cleo (3) are in team 1, Ben (2) is in team 0.
    player->SetPlayerID(id);
    player->SetTeamID(id % 2);
    Raise(NetEvent::PlayerInstatiated, {player});
    return player;
  }

  // A second client, which joins the room within 1.5 s.
  Ref<IConnector> AddFollower() {
    // The room has to be open and its name known before the second client can connect to it.
    client.Of<engine::RoomService>().SetRoomOpen(true);
    const std::string roomName = client.Of<engine::RoomService>().CurrentRoom()->name;
    TestClient& other = Add(TestSetup{.content = "online"});
    other.Of<engine::RoomService>().credentials.username = "Other";
    other.Make(R"({"SimpleScenesManager": {}})")->Add<FollowersGame>();
    Ref<IConnector> next = other.Make(R"({"template": "System/Connector"})")->Get<IConnector>();
    other.Make(R"({"NetEventsDispatcher": {}})");
    other.Make(R"({"GameRules": {"teamDeathmatchProcessor": {"waitTime": 2, "gameTime": 1}}})");
    other.Run(0.5);
    next->Connect(roomName);
    return next;
  }

  // The client, the connector, the dispatcher and the rules are made in this order, before the
  // constructor connects.
  TestClient& client = Add(TestSetup{.content = "online"});
  Ref<IConnector> connector = client.Make(R"({"template": "System/Connector"})")->Get<IConnector>();
  Ref<INetEventsDispatcher> room = client.Make(R"({"NetEventsDispatcher": {}})")->Get<INetEventsDispatcher>();
  Ref<GameRules> rules =
      client.Make(R"({"GameRules": {"teamDeathmatchProcessor": {"waitTime": 2, "gameTime": 1}}})")
          ->Get<GameRules>();
  MessageRecorder messages{StaticType::UI};
};

TEST_F(GameRulesTest, TheMasterLeadsThroughAMatch) {
  ExpectedError starts("OnStart", 3), end("OnEndGame");
  const std::vector<Message> course = {Message::Annoncement, Message::Timer, Message::Result};
  Join("Anna", 1);
  // One player alone doesn't start the countdown; the second one does.
  EXPECT_THAT(Take(messages, course), IsEmpty());
  Join("Ben", 2);
  Run(1.5);
  // Joins 1.5 s into the 2 s of waiting. The single announcement of the wait below shows that a
  // third player doesn't start it over.
  Join("Cleo", 3);
  Run(2);
  // The last second of a phase comes back from the server when the master has begun the next.
  EXPECT_THAT(Take(messages, course),
              ElementsAre("Annoncement label_WaitingForStart", "Timer 1, WaitingForStart", "Timer 0, Game",
                          "Annoncement label_Game", "Result False", "Timer 0, Result",
                          "Annoncement label_Result", "Result CalculatedResult, True"));
  EXPECT_TRUE(connector->IsConnected());
  // The result stays up for a while with the connection intact; when its countdown has ended, the
  // master leaves the room.
  Run(2);
  EXPECT_FALSE(connector->IsConnected());
}

TEST_F(GameRulesTest, NobodyButTheMasterStartsOne) {
  // Without a connection this client is no master. The events are therefore handed to the
  // dispatcher directly instead of being raised in the room.
  connector->Disconnect();
  for (int32_t id : {1, 2}) {
    auto* player = SceneObject::Create("Player")->Add<SingleNetPlayer>();
    player->SetPlayerID(id);
    room->Event(Message::NetMessageReceive, {NetEvent::PlayerInstatiated, player});
  }
  // One line for each of the two players; a master would add a third.
  EXPECT_EQ(messages.Count(Message::BattleMessageRequest), 2) << "and no line that it has begun to wait";
}

TEST_F(GameRulesTest, TheNextMasterGoesOnWithTheCountdown) {
  ExpectedError traces("On", ExpectedError::anyNumber);
  const Ref<IConnector> next = AddFollower();
  Run(2);
  ASSERT_EQ(next->RealPlayersCount(), 2);
  // The second client has been the current one since AddFollower, so this hears its UI and not the
  // master's.
  MessageRecorder heard(StaticType::UI);
  {
    // Makes the first client current again, so that the players are created there. The scope ends
    // with the block, before the second client goes on alone.
    const engine::Client::Scope leading(client);
    Join("Anna", 1);
    Join("Ben", 2);
    // Leaves 0.8 s of the 2 s of waiting for the next master.
    Run(1.2);
    connector->Disconnect();
  }
  Run(4);
  // The wait is announced once and its timer doesn't begin again: the new master finishes the
  // countdown that was under way and then leads through the later phases.
  EXPECT_THAT(Take(heard, {Message::Annoncement, Message::Timer}),
              ElementsAre("Annoncement label_WaitingForStart", "Timer 1, WaitingForStart", "Timer 0, Game",
                          "Annoncement label_Game", "Timer 0, Result", "Annoncement label_Result",
                          "Timer 1, Result"));
}

TEST_F(GameRulesTest, WhoComesDuringACountdownCanLeadItToo) {
  ExpectedError traces("On", ExpectedError::anyNumber);
  // Longer than usual, since the second client needs up to 1.5 s to join and the countdown must
  // still be running then.
  rules->teamDeathmatchProcessor->waitTime = 5;
  Join("Anna", 1);
  Join("Ben", 2);
  const Ref<IConnector> next = AddFollower();
  MessageRecorder heard(StaticType::UI);
  Run(3.3);
  ASSERT_EQ(next->RealPlayersCount(), 2);
  {
    const engine::Client::Scope leading(client);
    connector->Disconnect();
  }
  // About 1.7 s of the 5 s are left, so this run reaches the game but not its end.
  Run(2.5);
  const std::vector<std::string> course = Take(heard, {Message::Annoncement, Message::Timer});
  // Which timers are heard depends on the moment of joining, so only the beginning and the start
  // of the game are checked. The latecomer is told of the wait that began without it.
  EXPECT_EQ(course.front(), "Annoncement label_WaitingForStart");
  EXPECT_THAT(course, testing::Contains("Annoncement label_Game"));
}

TEST_F(GameRulesTest, ACountdownEndsWithItsRules) {
  Raise(NetEvent::GamePhase, {static_cast<int32_t>(GamePhase::Result)});
  engine::Scenes::Destroy(rules->object);
  // Longer than the result phase lasts in a full match. A countdown that outlived its rules would
  // have disconnected by now.
  Run(2.5);
  EXPECT_TRUE(connector->IsConnected());
}

TEST_F(GameRulesTest, KillsScoreAndTheFeedNamesTheKillerFirst) {
  ExpectedError start("OnStartWaiting");
  INetPlayer* anna = Join("Anna", 1);
  INetPlayer* ben = Join("Ben", 2);
  Run(frame);
  // Drops what joining has brought, so that the list below begins with the first kill.
  messages.Clear();
  ExpectedError unknown("Performer is null!");
  // The victim comes first and the killer second, as players or as ids; the feed turns them round.
  // Either form scores a point for the killer's team, so team 1 goes from 1 to 2.
  Raise(NetEvent::PlayerDead, {ben, anna});
  Raise(NetEvent::PlayerDead, {2, 1});
  // Nobody has the id 9: the kill neither scores nor shows in the feed, and the exit below brings
  // no line.
  Raise(NetEvent::PlayerDead, {2, 9});
  Raise(NetEvent::PlayerExit, {9});
  Raise(NetEvent::PlayerExit, {2});
  const std::string icon = "/Textures/BattleIcons/AssaultRifle01_Icon";
  const std::string kill = "BattleMessageRequest Anna, Ben, label_kill, " + icon + ", 1";
  EXPECT_THAT(messages.Texts(),
              ElementsAre(kill, "SetTeamScore 1, 1", kill, "SetTeamScore 1, 2",
                          "BattleMessageRequest Ben, , label_disconnected, " + icon + ", 0"));
  // Ben was the only one in team 0, so his exit empties it while Anna stays in team 1.
  EXPECT_THAT((*rules->Teams())[0]->Players(), IsEmpty());
  EXPECT_EQ((*rules->Teams())[1]->Players().size(), 1u);
}

TEST_F(GameRulesTest, InABattleRoyaleWhoDiesIsOut) {
  ExpectedError start("OnStartWaiting", ExpectedError::anyNumber);
  INetPlayer* anna = Join("Anna", 1);
  INetPlayer* ben = Join("Ben", 2);
  Ref<BattleRoyaleProcessor> royale = New<BattleRoyaleProcessor>();
  // The list is filled by hand, as this processor isn't the one that the rules run here.
  royale->ActivePlayers() = {anna, ben};
  royale->OnPlayerDeath(ben, anna);
  EXPECT_THAT(royale->ActivePlayers(), ElementsAre(Ref<INetPlayer>(anna)));
}

}  // namespace

}  // namespace Morvik
