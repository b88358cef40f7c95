#pragma once

#include <string>
#include <vector>

#include "engine/outside/backend/store/Transaction.h"

namespace engine::store {

// Each player's list of friends. To be on somebody's list doesn't put him on one's own.
class Friendships {
 public:
  static std::vector<FriendInfo> Of(Transaction& call, const std::string& player);
  static bool Has(Transaction& call, const std::string& player, const std::string& other);
  // False when he was on the list already. Refuses an unknown player, and the player himself.
  static bool Add(Transaction& call, const std::string& player, const std::string& other);
  static void Remove(Transaction& call, const std::string& player, const std::string& other);
};

}  // namespace engine::store
