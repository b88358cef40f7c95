#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/outside/rooms/RoomLine.h"
#include "engine/outside/rooms/RoomServer.h"

namespace engine {

// The one room server for all clients that share a folder. It is a process of its own, so that no client's
// death ends the match of others: the first client that misses it starts it, and it ends when nobody needs
// it.
class LocalRoomServer {
 public:
  struct Address {
    uint16_t port;
    int32_t process;
  };

  // The folder gets a file that names the port, and the server's log.
  explicit LocalRoomServer(std::string folder) : folder_(std::move(folder)) {}

  // For clients. `command` is a program with its arguments that calls Run.
  RoomDialer Dialer(std::vector<std::string> command) const;
  // None while no server runs.
  std::optional<Address> Find() const;

  // Serves until `stop` answers true or there has been no client for the time. Returns at once where another
  // server runs, and raises an error when it can't begin.
  void Run(RoomServer::Check check, const std::function<bool()>& stop,
           std::chrono::milliseconds longestIdle = std::chrono::minutes(1)) const;

 private:
  std::string AddressFile() const;

  std::string folder_;
};

}  // namespace engine
