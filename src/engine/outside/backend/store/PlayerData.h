#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/outside/backend/store/Transaction.h"

namespace engine::store {

// Texts by key, for each player. What would be too much for one player is refused: for the caller by
// CheckGrowth, for others at once.
class PlayerData {
 public:
  // Public: when the player has last made a call, in whole seconds since 1970. Only the backend writes it.
  static constexpr std::string_view lastActive = "lastActive";

  // What the caller may see of these keys; without keys, of all.
  static TextMap Read(Transaction& call, const std::string& player, const std::vector<std::string>& keys);
  static void Write(Transaction& call, const std::string& player, std::string_view key,
                    std::string_view value, DataPermission permission);
  static void Remove(Transaction& call, const std::string& player, std::string_view key);
  static void NoteActivity(Transaction& call);
  // Measures what this call has written for the caller, once for all of it.
  static void CheckGrowth(Transaction& call);

  // Notes are for cloud functions: no client reads or writes them.
  static std::optional<std::string> Note(Transaction& call, const std::string& player, std::string_view key);
  // Those whose keys begin so, the oldest first.
  static TextMap Notes(Transaction& call, const std::string& player, std::string_view prefix);
  static void SetNote(Transaction& call, const std::string& player, std::string_view key,
                      std::string_view value);
  static void RemoveNote(Transaction& call, const std::string& player, std::string_view key);

 private:
  static void NoteGrowth(Transaction& call, const std::string& player, std::string_view newKey);
  static void CheckSize(Transaction& call, const std::string& player);
};

}  // namespace engine::store
