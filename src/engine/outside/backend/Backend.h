#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/outside/backend/BackendLine.h"
#include "engine/outside/backend/BackendResults.h"
#include "engine/outside/backend/KeptCalls.h"

namespace engine {

struct TitleSettings;
namespace store {
class Calls;
class FunctionCall;
}  // namespace store

// A client's way to the hosted backend: Client::Current().Of<Backend>(). No call holds up a frame. Each is
// applied whole or not at all, and ends in one result or one error at the start of a later frame. While the
// backend can't be reached calls fail, except for those that it says are kept: they wait.
class Backend {
 public:
  template <class Result>
  using OnResult = Event<const Result&>;
  using OnError = Event<const BackendError&>;
  using Session = BackendSession;
  using Keys = std::vector<std::string>;

  // With the title of the asset "Backend/Title".
  Backend();

  BackendLine line;
  KeptCalls kept{*this};
  // A call was refused because this session is over. Whoever finds a new one gives it to KeptCalls too.
  Event<const Session&> sessionEnded;

  const TitleSettings& Title() const;
  void SetTitle(TitleSettings title);
  // The backend refuses those that its title doesn't list.
  void AddStatistics(const std::vector<std::string>& names);
  // Takes the place of one of that name. It runs on the store's thread: see store/Transaction.h.
  void AddFunction(const std::string& name, std::function<std::string(store::FunctionCall&)> function);
  // All that the store does for this title, for who serves it to other programs.
  const std::shared_ptr<const store::Calls>& AllCalls() const { return calls_; }

  // Accounts. The key is the id of a device or of a Game Center player, or a sign-in's code or token. A login
  // makes the account when there is none.
  void LogIn(LoginKind kind, const std::string& key, OnResult<LoginResult> result, OnError error);
  // Sessions for the accounts that the key opens, which a device may have several of: first the one that it
  // would log in to. It makes none.
  void FindAccounts(LoginKind kind, const std::string& key, OnResult<std::vector<Session>> result,
                    OnError error);
  // Linked to a device, an account becomes the one that it logs in to.
  void Link(const Session& session, LoginKind kind, const std::string& key, bool force, OnResult<Done> result,
            OnError error);
  void Unlink(const Session& session, LoginKind kind, OnResult<Done> result, OnError error);
  void GetAccountInfo(const Session& session, OnResult<AccountInfo> result, OnError error);
  // Answers with the name as the backend has it. It is kept, and only the last of several arrives.
  void SetDisplayName(const Session& session, const std::string& name, OnResult<std::string> result,
                      OnError error);
  // For the room service of this application.
  void GetMultiplayerToken(const Session& session, const std::string& applicationId,
                           OnResult<std::string> result, OnError error);
  // What takes the place of that token, good for a single connection.
  void GetRoomTicket(const std::string& applicationId, const std::string& playerId, const std::string& token,
                     OnResult<std::string> result, OnError error);
  // For the sign-ins: the code or token by which a login will know this user.
  void IssueSignInProof(LoginKind kind, const std::string& user, OnResult<std::string> result, OnError error);

  // The arguments are a text of JSON, or empty.
  void RunFunction(const Session& session, const std::string& name, const std::string& arguments,
                   OnResult<FunctionResult> result, OnError error);
  // For a function that changes what the player owns: the call is kept.
  void KeepFunction(const Session& session, const std::string& name, const std::string& arguments,
                    OnResult<FunctionResult> result, OnError error);

  // Data. Without keys all is read; of another player, only what is public.
  void GetTitleData(const Session& session, const Keys& keys, OnResult<TextMap> result, OnError error);
  void GetUserData(const Session& session, const std::string& playerId, const Keys& keys,
                   OnResult<TextMap> result, OnError error);
  void UpdateUserData(const Session& session, const TextMap& data, const Keys& keysToRemove,
                      DataPermission permission, OnResult<Done> result, OnError error);

  // Items.
  void GetCatalog(const Session& session, OnResult<std::vector<CatalogItem>> result, OnError error);
  void GetInventory(const Session& session, OnResult<InventoryResult> result, OnError error);
  void GetCharacterInventory(const Session& session, const std::string& characterId,
                             OnResult<InventoryResult> result, OnError error);
  void GetCombinedInfo(const Session& session, const CombinedQuery& query, OnResult<CombinedInfo> result,
                       OnError error);

  // Leaderboards. A player without a value sees the first rows of the current version, and none of a version
  // that he asks for.
  void GetLeaderboardAroundPlayer(const Session& session, const std::string& statistic, int32_t count,
                                  std::optional<int64_t> version, OnResult<LeaderboardResult> result,
                                  OnError error);
  // They are kept, and of several in a minute only the last arrives.
  void UpdateStatistics(const Session& session, const Map<std::string, int32_t>& values,
                        OnResult<Done> result, OnError error);
  // For who sends them later: they get there even if the game is killed before.
  void PlanStatistics(const Session& session, const Map<std::string, int32_t>& values);

  // Friends and groups.
  void GetFriends(const Session& session, OnResult<std::vector<FriendInfo>> result, OnError error);
  // Answers whether he is new on the list.
  void AddFriend(const Session& session, const std::string& playerId, OnResult<bool> result, OnError error);
  void RemoveFriend(const Session& session, const std::string& playerId, OnResult<Done> result,
                    OnError error);
  // Only for its members.
  void GetGroupMembers(const Session& session, const std::string& groupId, OnResult<Keys> result,
                       OnError error);
  // The ids of the groups of an entity, which must be the player's own "title_player_account".
  void GetMembership(const Session& session, const std::string& entityId, const std::string& entityType,
                     OnResult<Keys> result, OnError error);

 private:
  template <auto call, class Result, class... Given>
  void Send(const BackendLine::Call& told, const Session& session, OnResult<Result> result, OnError error,
            const Given&... arguments);
  template <auto call, class Result, class... Given>
  void Keep(const BackendLine::Call& told, const Session& session, const std::string& subject,
            OnResult<Result> result, OnError error, const Given&... arguments);
  std::string KeyFor(LoginKind kind, const std::string& key) const;

  std::shared_ptr<const store::Calls> calls_;  // replaced for a change, since the store's thread may read it
};

}  // namespace engine
