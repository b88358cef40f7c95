#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/outside/backend/store/Transaction.h"

namespace engine::store {

// The items and balances of an owner: a player, or one of his characters. All uses of an item are one
// instance, which stays when they are used up.
class Inventories {
 public:
  // Items that the catalogue no longer has are left out.
  static InventoryResult Read(Transaction& call, const std::string& owner);
  // Refuses an item that the catalogue lacks.
  static void Grant(Transaction& call, const std::string& owner, const std::string& itemId, int32_t uses);
  // Refuses more than he has.
  static void Consume(Transaction& call, const std::string& owner, const std::string& itemId, int32_t uses);
  static void SetCustomData(Transaction& call, const std::string& owner, const std::string& itemId,
                            const std::string& key, const std::string& value);
  static void ClearCustomData(Transaction& call, const std::string& owner, const std::string& itemId);
  // A balance stays between 0 and the largest int32.
  static void AddCurrency(Transaction& call, const std::string& player, const std::string& code,
                          int32_t amount);

  // The id of the caller's character of this name, and whether it had to be made.
  static std::pair<std::string, bool> Character(Transaction& call, const std::string& name);
  // The ids of all his characters.
  static std::vector<std::string> Characters(Transaction& call);
  static std::vector<std::string> CharacterNames(Transaction& call);
};

}  // namespace engine::store
