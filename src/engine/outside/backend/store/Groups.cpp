/*
 * Stores who belongs to which group as one row for each membership, so the first Add is all that
 * makes a group, and both listings follow the rowids.
 */
#include "engine/outside/backend/store/Groups.h"

namespace engine::store {

std::vector<std::string> Groups::Members(Transaction& call, const std::string& group) {
  return call.db.Texts("SELECT player FROM members WHERE title = ? AND groupId = ? ORDER BY rowid",
                       {call.title.id, group});
}

std::vector<std::string> Groups::Of(Transaction& call, const std::string& player) {
  return call.db.Texts("SELECT groupId FROM members WHERE player = ? ORDER BY rowid", {player});
}

bool Groups::Has(Transaction& call, const std::string& group, const std::string& player) {
  return call.db.Any("SELECT 1 FROM members WHERE player = ? AND groupId = ?", {player, group});
}

void Groups::Add(Transaction& call, const std::string& group, const std::string& player) {
  // OR IGNORE skips a row that would break a uniqueness rule, so a repeated add raises no error
  // and the member keeps his place in the order.
  call.db.Run("INSERT OR IGNORE INTO members (title, groupId, player) VALUES (?, ?, ?)",
              {call.title.id, group, player});
}

void Groups::Remove(Transaction& call, const std::string& group, const std::string& player) {
  call.db.Run("DELETE FROM members WHERE player = ? AND groupId = ?", {player, group});
}

}  // namespace engine::store
