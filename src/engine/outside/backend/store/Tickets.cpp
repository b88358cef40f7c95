#include "engine/outside/backend/store/Tickets.h"

#include "engine/files/Crypto.h"
#include "engine/objects/Text.h"

namespace engine::store {

namespace {

constexpr int64_t secondsOfPeriod = 30;

// A ticket that is good once is issued for a period, and taken in that or the next.
std::string OncePurpose(const Transaction& call, int64_t periodsAgo, const std::string& purpose) {
  const int64_t period = static_cast<int64_t>(call.now) / secondsOfPeriod - periodsAgo;
  return Text::Format("once {0} {1}", period, purpose);
}

}  // namespace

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

std::string Tickets::IssueOnce(Transaction& call, const std::string& purpose, const std::string& holder) {
  call.db.Run("DELETE FROM tickets WHERE holder = ? AND purpose > 'once ' AND purpose < ?",
              {holder, OncePurpose(call, 1, "")});
  return Issue(call.db, OncePurpose(call, 0, purpose), holder);
}

std::optional<std::string> Tickets::TakeOnce(Transaction& call, const std::string& purpose,
                                             const std::string& ticket) {
  std::optional<std::string> holder = Holder(call.db, OncePurpose(call, 0, purpose), ticket);
  if (!holder) holder = Holder(call.db, OncePurpose(call, 1, purpose), ticket);
  if (holder) call.db.Run("DELETE FROM tickets WHERE hash = ?", {Hash(ticket)});
  return holder;
}

// One round is enough for secrets that are random.
std::string Tickets::Hash(const std::string& secret) {
  return Crypto::ToHex(Crypto::DeriveKey(secret, "ticket", 1, 20));
}

}  // namespace engine::store
