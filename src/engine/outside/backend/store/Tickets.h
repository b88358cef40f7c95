#pragma once

#include <optional>
#include <string>

#include "engine/outside/backend/store/Transaction.h"

namespace engine::store {

// Random secrets that stand for somebody: sessions, the tokens of the room service, the proofs of sign-ins.
// Each is good for one purpose only. The store keeps their hashes.
class Tickets {
 public:
  // The last few of a holder stay good, one for each of his devices, and those of the last thousand users
  // that a sign-in has confirmed.
  static std::string Issue(Database& db, const std::string& purpose, const std::string& holder);
  static std::optional<std::string> Holder(Database& db, const std::string& purpose,
                                           const std::string& ticket);

  static std::string ForRooms(const std::string& applicationId) { return "rooms " + applicationId; }
  static std::string ForSignIn(LoginKind kind) { return "sign-in " + std::to_string(static_cast<int>(kind)); }

  // The form in which a secret is stored.
  static std::string Hash(const std::string& secret);
};

}  // namespace engine::store
