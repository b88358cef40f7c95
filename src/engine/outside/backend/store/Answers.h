#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/outside/backend/store/Transaction.h"

namespace engine::store {

// The last answer to each client of a server that has changed something. When it gets lost the client calls
// again, and hears what became of the first time. A client numbers its calls, and waits for each answer.
class Answers {
 public:
  // None when the call is new. Refuses one that is older than the last: nobody waits for it.
  static std::optional<std::string> Find(Transaction& call, const std::string& client, int64_t number);
  // Encrypted, since it may hold a ticket, with the client's name, which nobody else knows.
  static void Keep(Transaction& call, const std::string& client, int64_t number, const std::string& answer);
};

}  // namespace engine::store
