/*
 * Stores friendships as pairs of player and other, and reads them back with each friend's name and
 * last sign of activity. Add makes all its checks before it inserts, with Has as the test for a
 * repeat. A list keeps the order in which its rows were added.
 */
#include "engine/outside/backend/store/Friendships.h"

#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/backend/store/Bounds.h"
#include "engine/outside/backend/store/PlayerData.h"

namespace engine::store {

// The key is tested in the ON part of the LEFT JOIN, so a friend without a lastActive entry still
// appears, with 0 in its place.
std::vector<FriendInfo> Friendships::Of(Transaction& call, const std::string& player) {
  std::vector<FriendInfo> friends;
  // A login lasts for as long as it is used: who has played for hours is still there.
  for (const Database::Row& row :
       call.db.Query("SELECT id, name, max(lastLogin, ifnull(CAST(data.value AS REAL), 0)) FROM friends "
                     "JOIN players ON id = other LEFT JOIN data ON data.player = id AND data.key = ? "
                     "WHERE friends.player = ? ORDER BY friends.rowid",
                     {PlayerData::lastActive, player})) {
    friends.push_back({row.Text(0), row.Text(1), row.Real(2)});
  }
  return friends;
}

bool Friendships::Has(Transaction& call, const std::string& player, const std::string& other) {
  return call.db.Any("SELECT 1 FROM friends WHERE player = ? AND other = ?", {player, other});
}

bool Friendships::Add(Transaction& call, const std::string& player, const std::string& other) {
  if (other == player) throw Refusal("Nobody is his own friend");
  Accounts::Require(call, other);
  if (Has(call, player, other)) return false;
  // A row at this offset exists only when the list is full: with a limit of 3, offset 2 finds one
  // once there are 3 friends.
  if (call.db.Any("SELECT 1 FROM friends WHERE player = ? LIMIT 1 OFFSET ?",
                  {player, bounds::mostFriends - 1}))
    throw Refusal("The player has too many friends");
  call.db.Run("INSERT INTO friends (player, other) VALUES (?, ?)", {player, other});
  return true;
}

void Friendships::Remove(Transaction& call, const std::string& player, const std::string& other) {
  call.db.Run("DELETE FROM friends WHERE player = ? AND other = ?", {player, other});
}

}  // namespace engine::store
