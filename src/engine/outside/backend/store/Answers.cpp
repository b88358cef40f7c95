/*
 * Keeps the newest answer of a client under the hash of its name, so that a repeated call gets the
 * stored bytes instead of running again.
 */
#include "engine/outside/backend/store/Answers.h"

#include "engine/files/Crypto.h"
#include "engine/outside/backend/store/Tickets.h"

namespace engine::store {

namespace {

std::string KeyOf(const std::string& client) { return Crypto::DeriveKey(client, "answer", 1, 32); }

}  // namespace

std::optional<std::string> Answers::Find(Transaction& call, const std::string& client, int64_t number) {
  const auto last =
      call.db.Query("SELECT number, answer FROM answers WHERE client = ?", {Tickets::Hash(client)});
  // With 7 stored, call 8 is new, 7 gets the stored answer and 6 is refused.
  if (last.empty() || last[0].Whole(0) < number) return std::nullopt;
  if (last[0].Whole(0) > number) throw Refusal("This call is over");
  return Crypto::Decrypt(KeyOf(client), Crypto::FromBase64(last[0].Text(1)).value_or(""));
}

void Answers::Keep(Transaction& call, const std::string& client, int64_t number, const std::string& answer) {
  call.db.Run(
      "REPLACE INTO answers (client, player, number, answer) VALUES (?, ?, ?, ?)",
      {Tickets::Hash(client), call.caller, number, Crypto::ToBase64(Crypto::Encrypt(KeyOf(client), answer))});
  // A replaced row gets a new rowid, so the order is by last use, and the row just written stays
  // among the player's newest 32. SQLite takes OFFSET only after a LIMIT, and -1 means none.
  call.db.Run(
      "DELETE FROM answers WHERE rowid IN "
      "(SELECT rowid FROM answers WHERE player = ? ORDER BY rowid DESC LIMIT -1 OFFSET 32)",
      {call.caller});
}

}  // namespace engine::store
