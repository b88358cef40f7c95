#include "world/rules/GameRules.h"

#include "online/connector/NetEvent.h"
#include "online/sync/INetPlayer.h"
#include "online/sync/TeamNet.h"
#include "tests/support/Blanks.h"
#include "tests/world/Listening.h"
#include "world/rules/INetEventsDispatcher.h"

namespace Morvik {

namespace {

// A room in which nobody else is.
class EchoRoom : public StaticBehaviour, public virtual INetEventsDispatcher {
 public:
  Morvik::StaticType StaticType() override { return StaticType::NetEventsDispatcher; }
  void RaiseEvent(NetEvent, const Params&) override {}
  void RaiseEventAll(NetEvent netEvent, const Params& parameters) override {
    Params received{netEvent};
    received.Append(parameters);
    Event(Message::NetMessageReceive, received);
  }
};

class RoomConnector : public BlankConnector {
 public:
  bool isMaster = true;
  int32_t disconnects = 0;
  bool IsMaster() override { return isMaster; }
  void Reaction(Message message, const Params&) override { disconnects += message == Message::Disconnect; }
};

class Fighter : public BehaviourBase, public Sender, public virtual INetPlayer {
 public:
  int32_t id = 0;

  std::string Description() override { return object->name; }
  void SetDescription(const std::string&) override {}
  bool IsMine() override { return false; }
  bool IsLocal() override { return false; }
  int32_t PlayerID() override { return id; }
  int32_t TeamID() override { return id % 2; }
  void SetTeamID(int32_t) override {}
  int32_t WeaponId() override { return 0; }
  std::string NickName() override { return object->name; }
  Vector3 LookPoint() override { return {}; }
  engine::Transform* Transform() override { return transform; }
  ISync* Sync() override { return nullptr; }
  void SetStats(StatisticParameter, float) override {}
};

class GameRulesTest : public testing::Test {
 protected:
  GameRulesTest() { client.driver.Frame(); }
  Fighter* Join(const std::string& name, int32_t id) {
    auto* player = SceneObject::Create(name)->Add<Fighter>();
    player->id = id;
    room->RaiseEventAll(NetEvent::PlayerInstatiated, {player});
    return player;
  }

  TestClient client;
  Ref<EchoRoom> room = SceneObject::Create("Room")->Add<EchoRoom>();
  Ref<RoomConnector> connector = SceneObject::Create("Connector")->Add<RoomConnector>();
  Ref<GameRules> rules =
      client.Make(R"({"GameRules": {"teamDeathmatchProcessor": {"waitTime": 2, "gameTime": 0}}})")
          ->Get<GameRules>();
  MessageRecorder messages{StaticType::UI};
};

TEST_F(GameRulesTest, TheMasterLeadsThroughAMatch) {
  ExpectedError starts("OnStart", 3), end("OnEndGame");
  const std::vector<Message> course = {Message::Annoncement, Message::Timer, Message::Result};
  Join("Anna", 1);
  EXPECT_THAT(Take(messages, course), IsEmpty());
  Join("Ben", 2);
  client.Run(1.5);
  Join("Cleo", 3);
  client.Run(1);
  EXPECT_THAT(Take(messages, course),
              ElementsAre("Annoncement label_WaitingForStart", "Timer 1, WaitingForStart",
                          "Timer 0, WaitingForStart", "Annoncement label_Game", "Result False",
                          "Annoncement label_Result", "Result CalculatedResult, True"));
  EXPECT_EQ(connector->disconnects, 0);
  client.Run(2);
  EXPECT_EQ(connector->disconnects, 1);
}

TEST_F(GameRulesTest, ACountdownEndsWithItsRules) {
  room->RaiseEventAll(NetEvent::GamePhase, {static_cast<int32_t>(GamePhase::Result)});
  engine::Scenes::Destroy(rules->object);
  client.Run(2.5);
  EXPECT_EQ(connector->disconnects, 0);
}

TEST_F(GameRulesTest, KillsScoreAndTheFeedNamesTheKillerFirst) {
  connector->isMaster = false;
  Fighter* anna = Join("Anna", 1);
  Fighter* ben = Join("Ben", 2);
  messages.Clear();
  ExpectedError unknown("Performer is null!");
  room->RaiseEventAll(NetEvent::PlayerDead, {ben, anna});
  room->RaiseEventAll(NetEvent::PlayerDead, {2, 1});
  room->RaiseEventAll(NetEvent::PlayerDead, {2, 9});
  room->RaiseEventAll(NetEvent::PlayerExit, {9});
  room->RaiseEventAll(NetEvent::PlayerExit, {2});
  const std::string icon = "/Textures/BattleIcons/AssaultRifle01_Icon";
  const std::string kill = "BattleMessageRequest Anna, Ben, label_kill, " + icon + ", 1";
  EXPECT_THAT(messages.Texts(),
              ElementsAre(kill, "SetTeamScore 1, 1", kill, "SetTeamScore 1, 2",
                          "BattleMessageRequest Ben, , label_disconnected, " + icon + ", 0"));
  EXPECT_THAT((*rules->Teams())[0]->Players(), IsEmpty());
  EXPECT_EQ((*rules->Teams())[1]->Players().size(), 1u);
}

}  // namespace

}  // namespace Morvik
