#include "engine/outside/backend/store/Tickets.h"

#include "engine/files/Crypto.h"

namespace engine::store {

std::string Tickets::Issue(Database& db, const std::string& purpose, const std::string& holder) {
  const std::string ticket = Crypto::ToHex(Crypto::RandomBytes(24));
  db.Run("INSERT INTO tickets (hash, purpose, holder) VALUES (?, ?, ?)", {Hash(ticket), purpose, holder});
  db.Run(
      "DELETE FROM tickets WHERE rowid IN "
      "(SELECT rowid FROM tickets WHERE purpose = ? AND holder = ? ORDER BY rowid DESC LIMIT -1 OFFSET 32)",
      {purpose, holder});
  return ticket;
}

std::optional<std::string> Tickets::Holder(Database& db, const std::string& purpose,
                                           const std::string& ticket) {
  const auto holders =
      db.Texts("SELECT holder FROM tickets WHERE hash = ? AND purpose = ?", {Hash(ticket), purpose});
  return holders.empty() ? std::nullopt : std::optional(holders[0]);
}

// One round is enough for secrets that are random.
std::string Tickets::Hash(const std::string& secret) {
  return Crypto::ToHex(Crypto::DeriveKey(secret, "ticket", 1, 20));
}

}  // namespace engine::store
