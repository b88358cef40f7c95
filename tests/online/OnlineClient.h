#pragma once

#include <gmock/gmock.h>

#include <deque>

#include "core/values/Clamper.h"
#include "online/connector/ConnectorPUN2.h"
#include "online/connector/NetEvent.h"
#include "online/sync/SyncPUN2.h"
#include "projects/samples/hub/PlainPlayer.h"
#include "tests/support/Network.h"
#include "tests/support/TestClient.h"
#include "units/bots/AIDispatcherBase.h"
#include "units/controllers/UnitControllerBase.h"
#include "world/flow/GameManager.h"
#include "world/levels/SimpleScenesManager.h"

// A small game with matches online.
namespace Morvik::test {

class OnlinePlayer : public Samples::PlainPlayer {
 public:
  using PlainPlayer::PlainPlayer;
  int32_t team = 0;
  bool leads = true;

  int32_t Team() override { return team; }
  bool Master() override { return leads; }
};

class OnlineGame : public GameManager {
 public:
  Ref<OnlinePlayer> me = New<OnlinePlayer>();
  IPlayer* MyPlayer() override { return me; }
};

class OnlineMaps : public SimpleScenesManager {
 public:
  std::deque<std::string> draws;  // the last one stays; without any, they are left to chance
  std::string GetRandom(MapType mapType, const std::vector<std::string>& availables) override;
};

// Fills `players` as a game does, and notes what it hears.
class OnlineConnector : public ConnectorPUN2 {
 public:
  std::vector<std::string> heard;

 protected:
  void OnConnected() override;
  void OnJoinedRoom() override;
  void OnPlayerEnteredRoom(engine::Participant* newPlayer) override;
  void OnMasterClientSwitched(engine::Participant* newMaster) override;
  void ProcessOnEvent(NetEvent netEvent, const Params& parameters) override;
};

class OnlineBots : public AIDispatcherBase {
 public:
  Link<OnlineConnector> connector;  // which notes each bot among what it hears
  Morvik::StaticType StaticType() override { return StaticType::AIDispatcher; }
  void AddBot(IPlayer* player) override { connector->heard.push_back("bot " + player->Name()); }
};

class OnlineUnit : public UnitControllerBase {
 public:
  Ref<Clamper> speed = New<Clamper>(4.0f);
  Link<IDamageProcessor> health;
  std::vector<PlayerState> states;  // as they were set

  Clamper* SpeedClamper() override { return speed; }
  IDamageProcessor* DamageProcessor() override { return health; }
  engine::Vector3 GetAxis() override { return {1, 0, 0}; }
  void SetState(PlayerState state) override { states.push_back(state); }
};

class OnlineSync : public SyncPUN2 {
 protected:
  void WhenCreated() override;
};

// Its profile is loaded, with three battles; it has the maps "A" and "B", and the networked template "Unit".
class OnlineClient : public TestClient {
 public:
  Link<OnlineConnector> connector;
  Link<OnlineMaps> maps;
  Ref<OnlinePlayer> me;  // his id is his name

  explicit OnlineClient(const std::string& name, uint64_t seed = 1);

  void SetBattles(int64_t count);
  void Connect(const std::string& roomName = "");
  void Raise(NetEvent netEvent, const Params& parameters = {});
  OnlineSync* Spawn(bool forRoom = false, const Params& data = {});
  OnlineSync* UnitOf(int32_t viewId);
  const engine::Room* Room() { return Of<engine::RoomService>().CurrentRoom(); }
  std::vector<std::string> Heard() { return std::exchange(connector->heard, {}); }
};

class OnlineTest : public testing::Test, public engine::Network<OnlineClient> {
 protected:
  using Network::Run;

  // In the room of those before him, on map A.
  OnlineClient& Join(const std::string& name, uint64_t seed = 1);
  // Until all that was sent has been answered.
  void Settle() { Run(0.2 + 12 * carrier.delay); }
};

}  // namespace Morvik::test
