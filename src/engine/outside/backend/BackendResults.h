#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Map.h"

// What the backend is asked and answers. All of it is plain data, which may cross threads.

namespace engine {

class Type;

using TextMap = Map<std::string, std::string>;

struct BackendError {
  // The message of a link that is refused for this reason.
  static constexpr const char* signInTaken = "This sign-in is linked to another account";
  // That of every call with a session that is over.
  static constexpr const char* notLoggedIn = "Not logged in";
  // That of an update of the player's data by a device that lacks changes of another one.
  static constexpr const char* lacksChanges = "The data has changes that this device doesn't know";

  std::string call;
  std::string message;
  bool isRefusal = true;  // else the backend couldn't be asked, or has failed

  // One line for the log. It never holds a session or a token.
  std::string Report() const { return call + ": " + message; }
};

// The result of a call that has nothing to tell.
struct Done {};

// The ways into an account. Their numbers are stored.
enum class LoginKind : int32_t { CustomId, AndroidDevice, IosDevice, Google, GameCenter, Facebook };

// Who is logged in. The ticket is a secret.
struct BackendSession {
  std::string playerId;
  std::string ticket;

  bool operator==(const BackendSession&) const = default;
};

// A call of KeptCalls, as it reaches the store.
struct KeptCall {
  std::string run;  // by this and the number the store knows a call that comes again
  int64_t number = 0;
  double age = 0;       // seconds since it was made
  std::string request;  // of store::Calls, without a session
};
struct KeptCallAnswer {
  bool hasResult = false;  // not for a call that was refused whole, or whose answer is no longer known
  std::string result;
  std::string refusal;  // why it has changed nothing; empty if it was carried out
};

struct LoginResult {
  BackendSession session;
  bool newlyCreated = false;
  bool isOutdated = false;  // the store has gone back to an earlier copy, which his devices may catch up
};

struct AccountInfo {
  std::string playerId;
  std::string titleAccountId;
  std::string displayName;  // may be empty
  bool hasGoogle = false;
  bool hasGameCenter = false;
  bool hasFacebook = false;
};

struct FunctionResult {
  std::string json;   // any value; empty for none
  std::string error;  // the function has failed, and changed nothing
  std::vector<std::string> logs;
};

// Who may read an entry of a player's data beside himself: nobody, or every player.
enum class DataPermission : bool { Private, Public };

struct CatalogItem {
  std::string itemId;
  std::string itemClass;
  std::string customData;            // a text of JSON, or empty
  Map<std::string, int32_t> prices;  // by the code of the currency

  // The same item, on whatever terms.
  bool operator==(const CatalogItem& other) const { return itemId == other.itemId; }
  static void Describe(Type& type);
};

struct ItemInstance {
  std::string instanceId;
  std::string itemId;
  std::string itemClass;
  std::optional<int32_t> remainingUses;
  TextMap customData;
};

struct InventoryResult {
  std::vector<ItemInstance> items;
  Map<std::string, int32_t> balances;  // by the code of the currency; none for a character
};

struct LeaderboardEntry {
  std::string playerId;
  std::string displayName;  // may be empty
  int32_t value = 0;
  int32_t position = 0;                  // from 0
  Map<std::string, int32_t> statistics;  // all that the player has now
};

struct LeaderboardResult {
  std::string statistic;
  std::vector<LeaderboardEntry> entries;  // the best first
  int64_t version = 0;
  std::optional<double> nextReset;  // seconds since 1970, UTC
};

struct FriendInfo {
  std::string playerId;
  std::string displayName;          // may be empty
  std::optional<double> lastLogin;  // seconds since 1970, UTC

  bool operator==(const FriendInfo&) const = default;
};

// Of one read that takes the place of several. The maps are there when keys were asked for.
struct CombinedQuery {
  std::vector<std::string> titleKeys;
  std::vector<std::string> dataKeys;
  std::vector<std::string> statistics;
};
struct CombinedInfo {
  AccountInfo account;
  InventoryResult inventory;
  Map<std::string, InventoryResult> characters;  // by their ids
  Map<std::string, int32_t> statistics;
  std::optional<TextMap> titleData;
  std::optional<TextMap> userData;
};

}  // namespace engine
