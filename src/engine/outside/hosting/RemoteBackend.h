#pragma once

#include <atomic>
#include <chrono>
#include <cstdint>
#include <stdexcept>
#include <string>

#include "engine/device/Mishaps.h"
#include "engine/outside/backend/store/Calls.h"
#include "engine/outside/hosting/HttpsClient.h"

namespace engine {

class Client;

// The backend that a GameServer has. One thread asks it, while the frames may use the rest.
class RemoteBackend {
 public:
  // A call has not reached it, or its answer was lost, or it has failed.
  class Failure : public std::runtime_error {
   public:
    Failure(Mishap mishap, const std::string& text) : std::runtime_error(text), mishap(mishap) {}

    const Mishap mishap;
  };

  // Gives a client the backend and the rooms of a server, in place of those of this machine.
  static void Join(Client& client, const ServerAddress& server, std::string userKey);

  // The key of this machine's user, which is never sent.
  RemoteBackend(const ServerAddress& server, std::string userKey);

  // Waits for the result of a request of store::Calls. For some seconds it repeats a call that has failed or
  // whose answer was lost, and the server doesn't do it twice. Raises the server's refusals as they are.
  std::string Ask(const std::string& request);
  // The client is ending: a call that fails from now on isn't repeated, and one that takes long is given up.
  void HurryUp();

  // What stands for a name at this server. Nobody can tell it from the name, or from what another server
  // knows.
  std::string SecretOf(const std::string& name) const;
  // Where the server was reached, in the order of the network; 0 before that.
  uint32_t PeerAddress() const { return peer_; }
  uint16_t Port() const { return server_.port; }

  // Where a server of this version answers for a project.
  static std::string PathFor(const std::string& project, int32_t version = store::Calls::version);

 private:
  using Clock = std::chrono::steady_clock;

  bool IsEnding() const { return giveUp_.load() != Clock::time_point::max(); }

  const ServerAddress server_;
  const std::string userKey_;
  // By these the server knows a call that comes again.
  const std::string client_;
  int64_t number_ = 0;
  HttpsClient https_;
  std::atomic<uint32_t> peer_ = 0;
  std::atomic<Clock::time_point> giveUp_ = Clock::time_point::max();  // whatever becomes of the calls
};

}  // namespace engine
