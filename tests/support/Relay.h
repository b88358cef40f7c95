#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "online/connector/NetEvent.h"
#include "tests/support/Blanks.h"
#include "tests/support/TestClient.h"

namespace Morvik {

class IUnitController;
class Relay;

// The connector of a client of a Relay. It hands on what comes for hit points, interactive objects, alerts
// and quest objects, as the connector of a game does. What it can't hand on it drops with "Can't receive".
class RelayConnector : public BlankConnector {
 public:
  Relay* relay = nullptr;
  bool isMaster = false;
  // What it has sent: "InteractiveAction 1, 1001, lever"; a dictionary reads "{min 1 max 2}".
  std::vector<std::string> sent;
  // Every event that comes, for tests that deal with further ones.
  engine::Event<NetEvent, const Params&> received;

  bool IsMaster() override { return isMaster; }
  void SendNetEvent(NetEvent netEvent, const Params& data) override { Send(netEvent, data, true); }
  void SendNetEventToOthers(NetEvent netEvent, const Params& data) override { Send(netEvent, data, false); }
  // As if it had come just now.
  void Receive(NetEvent netEvent, const Params& data);

 protected:
  void EachFrame() override;

 private:
  // Objects belong to their client, so a dictionary travels as its entries.
  struct Item {
    Value value;
    std::optional<std::vector<std::pair<std::string, Value>>> entries;
  };
  struct Packet {
    double due;
    NetEvent netEvent;
    std::vector<Item> items;
  };

  void Send(NetEvent netEvent, const Params& data, bool toItself);
  // All answer whether there was somebody to hand it to.
  static bool HandOn(NetEvent netEvent, const Params& data);
  static bool HandOnInteraction(const Params& data);
  static bool HandOnAttack(const Params& data);
  static bool HandOnHit(const Params& data);

  std::deque<Packet> inbox_;
};

// Clients in one process whose events reach each other in order. The first is the master, the newest the
// current one: to act in another, make a Client::Scope.
class Relay {
 public:
  static constexpr double frame = 0.02;

  std::vector<std::unique_ptr<TestClient>> clients;
  std::vector<RelayConnector*> connectors;
  std::function<double()> delay;  // seconds, asked for each event and receiver
  double now = 0;

  ~Relay();
  TestClient& Add(const TestSetup& setup = {});
  void Run(double seconds);
};

}  // namespace Morvik
