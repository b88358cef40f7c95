#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "engine/files/LogFile.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/outside/hosting/Allowances.h"
#include "engine/outside/hosting/HttpsServer.h"
#include "engine/outside/hosting/ServerAddress.h"
#include "engine/outside/hosting/ServerKey.h"

namespace engine {

class EnetCarrier;
namespace store {
class Calls;
struct Transaction;
}  // namespace store

// The rooms and the backend of one project, for players on other machines: calls come over HTTPS, and what
// happens in rooms over ENet, on a port of the same number.
class GameServer {
 public:
  struct Settings {
    std::string folder = {};  // for its store, its key and its log
    std::string project = {};
    HttpsServer::Place place = {};
    Allowances::Rate calls = {.atOnce = 300, .perSecond = 20};         // of one account
    Allowances::Rate newAccounts = {.atOnce = 30, .perSecond = 0.01};  // from one address
    uint32_t connections = 300;                                        // from one address
  };

  // Raises an error when it can't begin.
  GameServer(const Settings& settings, std::shared_ptr<const store::Calls> calls);
  ~GameServer();

  // What the players need.
  const ServerAddress& Address() const { return address_; }
  // Serves the rooms until `stop` answers true. Calls are answered as long as this exists.
  void Run(const std::function<bool()>& stop);

 private:
  bool IsServed(const std::string& path) const;
  HttpsServer::Reply Answer(const HttpsServer::Request& request);
  // Sets the flag as soon as the call has counted against an allowance.
  std::string AnswerOnce(store::Transaction& call, const HttpsServer::Request& request, bool& isCounted);

  const std::shared_ptr<const store::Calls> calls_;
  const std::string project_;
  const ServerKey key_;
  BackendStore store_;
  Allowances callAllowances_, newAccounts_;
  LogFile log_;
  std::unique_ptr<EnetCarrier> rooms_;
  ServerAddress address_;
  std::unique_ptr<HttpsServer> https_;  // last: its threads use the others
};

}  // namespace engine
