#pragma once

#include <string>
#include <vector>

#include "engine/outside/backend/store/Transaction.h"

namespace engine::store {

// Sets of players, by an id that cloud functions give them. A group is there while it has members.
class Groups {
 public:
  // In the order in which they came.
  static std::vector<std::string> Members(Transaction& call, const std::string& group);
  static std::vector<std::string> Of(Transaction& call, const std::string& player);
  static bool Has(Transaction& call, const std::string& group, const std::string& player);
  static void Add(Transaction& call, const std::string& group, const std::string& player);
  static void Remove(Transaction& call, const std::string& group, const std::string& player);
};

}  // namespace engine::store
