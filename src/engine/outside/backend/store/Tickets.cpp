#include "engine/outside/backend/store/Tickets.h"

#include "engine/files/Crypto.h"
#include "engine/objects/Text.h"

namespace engine::store {

namespace {

constexpr std::string_view signIn = "sign-in ";

}  // namespace

std::string Tickets::Issue(Database& db, const std::string& purpose, const std::string& holder) {
  const std::string ticket = Crypto::ToHex(Crypto::RandomBytes(24));
  db.Run("INSERT INTO tickets (hash, purpose, holder) VALUES (?, ?, ?)", {Hash(ticket), purpose, holder});
  // "rooms a" and "rooms b" count together: a client may make up applications.
  db.Run(
      "DELETE FROM tickets WHERE rowid IN (SELECT rowid FROM tickets WHERE holder = ?1 AND "
      "substr(purpose, 1, instr(purpose, ' ')) = substr(?2, 1, instr(?2, ' ')) "
      "ORDER BY rowid DESC LIMIT -1 OFFSET 32)",
      {holder, purpose});
  // Nobody needs an account for these. They are used at once. Not all at once, as an old store may be full of
  // them.
  if (purpose.starts_with(signIn)) {
    db.Run(
        "DELETE FROM tickets WHERE rowid IN "
        "(SELECT rowid FROM tickets WHERE purpose = ? ORDER BY rowid DESC LIMIT 100 OFFSET 1000)",
        {purpose});
  }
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
