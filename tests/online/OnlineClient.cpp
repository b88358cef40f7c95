/*
 * Implements a client with a small online game, in which connector, maps, bots and player are
 * replaced by versions that tests can steer or read. The constructor loads the parts into one game
 * object and names the player. After that a test connects, raises events or spawns units through
 * methods that first make this client the current one, and reads what the connector has noted.
 */
#include "tests/online/OnlineClient.h"

#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "engine/objects/Type.h"

namespace Morvik::test {

// These three are named in the JSON below, whereas the other components are added from code.
ENGINE_TYPE(OnlineConnector)
ENGINE_TYPE(OnlineUnit)
ENGINE_TYPE(OnlineSync)

std::string OnlineMaps::GetRandom(MapType mapType, const std::vector<std::string>& availables) {
  // Draws of A and B give A, then B for every later call, as the last is not removed. Drawn maps
  // are not checked against `availables`.
  if (draws.empty()) return SimpleScenesManager::GetRandom(mapType, availables);
  const std::string map = draws.front();
  if (draws.size() > 1) draws.pop_front();
  return map;
}

void OnlineConnector::OnConnected() {
  ConnectorPUN2::OnConnected();
  SetLevel(7);
  SetTeam(GameManager()->MyPlayer()->Team());
}

void OnlineConnector::OnJoinedRoom() {
  ConnectorPUN2::OnJoinedRoom();
  // Those who were in the room before get no entering call of their own, so they are passed
  // through the same handler to fill `players`.
  for (engine::Participant* participant : CurrentRoom()->participants) OnPlayerEnteredRoom(participant);
}

void OnlineConnector::OnPlayerEnteredRoom(engine::Participant* newPlayer) {
  if (Dictionary* data = DataOf(newPlayer))
    players.set(data->Get<std::string>("id"), New<OnlinePlayer>(*data));
}

void OnlineConnector::OnMasterClientSwitched(engine::Participant* newMaster) {
  ConnectorPUN2::OnMasterClientSwitched(newMaster);
  heard.push_back("master " + newMaster->nickname);
}

void OnlineConnector::ProcessOnEvent(NetEvent netEvent, const Params& parameters) {
  ConnectorPUN2::ProcessOnEvent(netEvent, parameters);
  // Gives lines such as "sender: event value value", with the values in the order they were sent.
  std::string line = EventSender()->nickname + ": " + engine::ToText(netEvent);
  for (const Value& value : parameters) line += " " + value.ToText();
  heard.push_back(line);
}

void OnlineSync::WhenCreated() {
  SyncPUN2::WhenCreated();
  unitController = object->Get<IUnitController>();
  // A fresh player with the defaults, team 0 and leading, unless a test sets another.
  unitController->SetPlayer(New<OnlinePlayer>());
}

OnlineClient::OnlineClient(const std::string& name, uint64_t seed)
    : TestClient({.content = "online",
                  .files = {{"Unit.json", R"({
                    "NetworkView": {}, "Body": {"kinematic": true}, "UnitModelLoader": {}, "OnlineUnit": {},
                    "OnlineSync": {"loader": ".", "rigidbody": ".", "realPosition": "Marker"},
                    "children": {"Marker": {"active": false}}})"}},
                  .seed = seed}) {
  engine::SceneObject* game = Make(R"({"OnlineConnector": {"template": "System/Connector", "debug": true}})");
  connector = game->Get<OnlineConnector>();
  maps = game->Add<OnlineMaps>();
  // The bots write to the connector's notes, so they need it before any bot is added.
  game->Add<OnlineBots>()->connector = connector;
  me = game->Add<OnlineGame>()->me;
  me->SetId(name);
  me->SetName(name);
  Of<engine::RoomService>().credentials.username = name;
  Run(0.5);
  SetBattles(3);
}

void OnlineClient::SetBattles(int64_t count) {
  // Several clients live in one test and GetData names none of them, so the scope decides whose
  // data is changed.
  Scope scope(*this);
  ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.battles")->Set(count);
}

void OnlineClient::Connect(const std::string& roomName) {
  Scope scope(*this);
  connector->Connect(roomName);
}

void OnlineClient::Raise(NetEvent netEvent, const Params& parameters) {
  Scope scope(*this);
  connector->SendNetEvent(netEvent, parameters);
}

OnlineSync* OnlineClient::Spawn(bool forRoom, const Params& data) {
  Scope scope(*this);
  return connector->Instantiate<OnlineSync>("Unit", forRoom, data);
}

OnlineSync* OnlineClient::UnitOf(int32_t viewId) {
  Scope scope(*this);
  engine::NetworkView* view = connector->Find(viewId);
  // Null when this client has no view with that number.
  return view ? view->object->Get<OnlineSync>() : nullptr;
}

OnlineClient& OnlineTest::Join(const std::string& name, uint64_t seed) {
  OnlineClient& client = Add(name, seed);
  // Set before connecting, so that a room opened by this client is on map A.
  client.maps->draws = {"A"};
  client.Connect();
  Settle();
  EXPECT_TRUE(client.Room());
  return client;
}

}  // namespace Morvik::test
