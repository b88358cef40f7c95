#pragma once

#include <gtest/gtest.h>

#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/InteractiveDispatcher.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Text.h"
#include "engine/outside/rooms/NetworkView.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/alerts/AlertsContainer.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"
#include "projects/skelvane/network/ConnectorSkelvanePUN2.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/Network.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TestClient.h"
#include "units/controllers/UnitControllerBase.h"
#include "world/flow/GameManager.h"

namespace Morvik {

using Lines = std::vector<std::string>;

class MatchGame : public GameManager {
 public:
  bool FastMode() override { return false; }
};

// A unit with an actor on the object below it.
class MatchUnit : public UnitControllerBase {
 public:
  InteractiveActor* actor = nullptr;
  int32_t escapes = 0;
  bool sedated = false;
  bool held = false;  // by the hunter, so that he can't escape

  IActor* Actor() override { return actor; }
  bool EscapedHost() override {
    if (!held) escapes++;
    return !held;
  }
  bool IsSedated() override { return sedated; }
  bool Use(IInteractive* interactive) { return actor->StartUse(interactive, New<Clamper>(1.f, 1.f, 1.f)); }
};

// The hunt's connector without the hunt's lobby: the first client makes a room, and the others join it.
class MatchConnector : public ConnectorSkelvanePUN2 {
 public:
  bool makesRoom = false;
  // What it has sent: "InteractiveAction 1, 1001, lever". A dictionary reads "{min 1 max 2}".
  Lines sent;

  void SendNetEvent(NetEvent netEvent, const Params& data) override {
    Note(netEvent, data);
    ConnectorPUN2::SendNetEvent(netEvent, data);
  }
  void SendNetEventToOthers(NetEvent netEvent, const Params& data) override {
    Note(netEvent, data);
    ConnectorPUN2::SendNetEventToOthers(netEvent, data);
  }

 protected:
  void OnConnected() override {}
  void OnJoinedLobby() override {
    makesRoom ? Rooms().CreateRoom({.name = roomName, .places = 5}, {}) : Rooms().JoinRoom(roomName);
  }
  void OnJoinedRoom() override {}
  void OnPlayerEnteredRoom(engine::Participant*) override {}

 private:
  static std::string TextOf(const Value& value) {
    if (!value.Counts<Dictionary>()) return value.ToText();
    Lines entries;
    for (auto [key, entry] : *value.Get<Dictionary>()) entries.push_back(key + " " + entry.ToText());
    return "{" + engine::Text::Join(entries, " ") + "}";
  }
  void Note(NetEvent netEvent, const Params& data) {
    Lines values;
    for (const Value& value : data) values.push_back(TextOf(value));
    sent.push_back(engine::ToText(netEvent) + " " + engine::Text::Join(values, ", "));
  }
};

// Clients in one room with the services of a match, and three units. The unit with a client's number is its
// own; the master hosts the rest. Whatever is made goes to the current client, which is the last one.
class Match : public engine::Network<TestClient> {
 public:
  static constexpr int32_t unitCount = 3;

  template <class T>
  static T* Place(const std::string& name, engine::Transform* parent = nullptr) {
    return engine::SceneObject::Create(name, parent)->Add<T>();
  }

  explicit Match(int32_t count = 1) {
    for (int32_t i = 0; i < count; i++) AddClient();
    std::vector<int32_t> views;
    for (int32_t j = 0; j < unitCount; j++) {
      const auto scope = On(j < count ? j : 0);
      views.push_back(
          BehaviourBase::Connector()->Instantiate<engine::NetworkView>("MatchUnit", false, {})->ViewId());
    }
    Run(0.1);
    for (int32_t i = 0; i < count; i++) {
      const auto scope = On(i);
      units.emplace_back();
      for (int32_t j = 0; j < unitCount; j++) units[i].push_back(Unit(connectors[i]->Find(views[j]), i == j));
      auto* game = Place<MatchGame>("Game");
      game->SetMine(units[i][i]);
      game->AssignCurrent(units[i][i]);
    }
  }

  // The master raises an event that his game hasn't: for the others, or for himself if he is alone. It
  // returns when the event has arrived.
  void Raise(NetEvent netEvent, const Params& data) {
    clients[0]->Of<engine::RoomService>().RaiseEvent(static_cast<uint8_t>(netEvent), data,
                                                     clients.size() == 1);
    Run(2 * frame);
  }
  // That takes so many seconds.
  static InteractiveSimpleBehaviour* Thing(const std::string& id, float seconds) {
    auto* thing = Place<InteractiveSimpleBehaviour>("Thing");
    thing->id = id;
    thing->object->Add<InteractiveSimpleProcessorTimer>()->SetBaseTime(seconds);
    return thing;
  }
  engine::Client::Scope On(int32_t client) { return engine::Client::Scope(*clients[client]); }

  // Both by client.
  std::vector<MatchConnector*> connectors;
  std::vector<std::vector<MatchUnit*>> units;

 private:
  void AddClient() {
    Add(TestSetup{.files = {{"MatchUnit.json", R"({"NetworkView": {}})"}}});
    Place<InteractiveDispatcher>("Interactives");
    Place<AlertsContainer>("Alerts");
    auto* connector = connectors.emplace_back(Place<MatchConnector>("Connector"));
    connector->makesRoom = clients.size() == 1;
    connector->AppId = "match";
    connector->Connect("match");
    engine::RunUntil(
        "the client is in the room", [&] { return connector->CurrentRoom(); }, [&] { Run(frame); }, 100);
  }

  static MatchUnit* Unit(engine::NetworkView* view, bool mine) {
    auto* unit = view->object->Add<MatchUnit>();
    unit->SetViewID(view->ViewId());
    unit->SetIsLocal(mine);
    unit->actor = Place<InteractiveActor>("Model", unit->transform);
    unit->actor->SetOwner(unit);
    unit->actor->SetViewID(view->ViewId());
    unit->actor->SetIsMine(mine);
    unit->actor->SetIsLocal(mine);
    return unit;
  }
};

}  // namespace Morvik
