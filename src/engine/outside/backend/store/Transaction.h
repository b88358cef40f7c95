#pragma once

#include <stdexcept>
#include <string>

#include "engine/outside/backend/BackendTitle.h"
#include "engine/outside/backend/store/Database.h"

// The server's side of the backend. It runs on a thread of its own: nothing here touches a client, its log,
// or any Object.
namespace engine::store {

class RoomTickets;

// A call can't be granted. Nothing of it is applied, and the text becomes its error.
class Refusal : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// What one call works with.
struct Transaction {
  Database& db;
  const TitleSettings& title;
  const double now;           // seconds since 1970, UTC
  std::string caller = {};    // the id of the player whose session it carries
  bool isNewAccount = false;  // made by this call
  RoomTickets* roomTickets = nullptr;
  bool hasGrown = false;  // the caller's data, and PlayerData has yet to measure it
};

}  // namespace engine::store
