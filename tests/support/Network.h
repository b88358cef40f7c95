#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "engine/outside/rooms/RoomService.h"
#include "engine/scene/Client.h"
#include "tests/support/DirectCarrier.h"

namespace engine {

// Clients of class C around one room server, all stepped in turn. The newest is the current one; to act in
// another, make a Client::Scope.
template <class C>
class Network {
 public:
  static constexpr double frame = 0.02;

  DirectCarrier carrier;
  std::vector<std::string> serverLog;
  std::vector<std::unique_ptr<C>> clients;

  Network() {
    carrier.server.log = [this](const std::string& line) { serverLog.push_back(line); };
  }

  template <class... Arguments>
  C& Add(Arguments&&... arguments) {
    C& client = *clients.emplace_back(std::make_unique<C>(std::forward<Arguments>(arguments)...));
    client.template Of<RoomService>().dial = carrier.Dialer();
    return client;
  }
  void End(C& client) {
    std::erase_if(clients, [&](const std::unique_ptr<C>& each) { return each.get() == &client; });
  }
  void Run(double seconds) {
    for (double time = frame / 2; time < seconds; time += frame) {
      carrier.Step(frame);
      for (const std::unique_ptr<C>& client : clients) client->Frame(frame);
    }
  }
};

}  // namespace engine
