#include "engine/outside/backend/Backend.h"

#include <algorithm>

#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/backend/store/Friendships.h"
#include "engine/outside/backend/store/FunctionCall.h"
#include "engine/outside/backend/store/Groups.h"
#include "engine/outside/backend/store/Inventories.h"
#include "engine/outside/backend/store/Leaderboards.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "engine/outside/backend/store/Tickets.h"
#include "engine/scene/Client.h"

namespace engine {

using store::Refusal;
using store::Transaction;

namespace {

// All entries for no keys.
template <class V>
Map<std::string, V> EntriesFor(const Map<std::string, V>& all, const Backend::Keys& keys) {
  if (keys.empty()) return all;
  Map<std::string, V> entries;
  for (const std::string& key : keys) {
    if (const V* value = all.find(key)) entries.set(key, *value);
  }
  return entries;
}

std::string NameOfLogin(LoginKind kind) {
  constexpr const char* names[] = {"CustomId", "AndroidDevice", "IosDevice",
                                   "Google",   "GameCenter",    "Facebook"};
  return names[static_cast<size_t>(kind)];
}

}  // namespace

Backend::Backend() {
  auto* authored =
      As<BackendTitle>(Client::Current().Of<Resources>().Find("Backend/Title", typeid(BackendTitle)));
  SetTitle(authored ? authored->title : TitleSettings());
}

void Backend::SetTitle(TitleSettings title) {
  if (title.id.empty()) title.id = Client::Current().settings.project;
  title_ = std::make_shared<const TitleSettings>(std::move(title));
}

void Backend::AddFunction(const std::string& name, store::FunctionCall::Function function) {
  functions_.set(name, std::move(function));
}

template <class Result, class Work>
void Backend::Send(const BackendLine::Call& call, std::optional<Session> session, OnResult<Result> result,
                   OnError error, Work work) {
  auto value = std::make_shared<Result>();
  line.Send(
      call, title_,
      [value, session = std::move(session), work = std::move(work)](Transaction& transaction) {
        if (session) store::Accounts::Admit(transaction, *session);
        if constexpr (std::is_same_v<Result, Done>) {
          work(transaction);
        } else {
          *value = work(transaction);
        }
      },
      [value, result = std::move(result), error = std::move(error)](const BackendError* failure) {
        failure ? error(*failure) : result(*value);
      });
}

// Accounts

void Backend::LogIn(LoginKind kind, const std::string& key, OnResult<LoginResult> result, OnError error) {
  Send({"LogIn", NameOfLogin(kind)}, std::nullopt, result, error,
       [=](Transaction& call) { return store::Accounts::LogIn(call, kind, key); });
}

void Backend::Link(const Session& session, LoginKind kind, const std::string& key, bool force,
                   OnResult<Done> result, OnError error) {
  Send({"Link", NameOfLogin(kind)}, session, result, error,
       [=](Transaction& call) { store::Accounts::Link(call, kind, key, force); });
}

void Backend::Unlink(const Session& session, LoginKind kind, OnResult<Done> result, OnError error) {
  Send({"Unlink", NameOfLogin(kind)}, session, result, error,
       [=](Transaction& call) { store::Accounts::Unlink(call, kind); });
}

void Backend::GetAccountInfo(const Session& session, OnResult<AccountInfo> result, OnError error) {
  Send({"GetAccountInfo", ""}, session, result, error,
       [](Transaction& call) { return store::Accounts::Info(call, call.caller); });
}

void Backend::SetDisplayName(const Session& session, const std::string& name, OnResult<std::string> result,
                             OnError error) {
  Send({"SetDisplayName", name}, session, result, error, [=](Transaction& call) {
    store::Accounts::SetDisplayName(call, name);
    return name;
  });
}

void Backend::GetMultiplayerToken(const Session& session, const std::string& applicationId,
                                  OnResult<std::string> result, OnError error) {
  Send({"GetMultiplayerToken", applicationId}, session, result, error, [=](Transaction& call) {
    return store::Tickets::Issue(call.db, store::Tickets::ForRooms(applicationId), call.caller);
  });
}

void Backend::IssueSignInProof(LoginKind kind, const std::string& user, OnResult<std::string> result,
                               OnError error) {
  Send({"SignIn", NameOfLogin(kind)}, std::nullopt, result, error, [=](Transaction& call) {
    return store::Tickets::Issue(call.db, store::Tickets::ForSignIn(kind), user);
  });
}

void Backend::RunFunction(const Session& session, const std::string& name, const std::string& arguments,
                          OnResult<FunctionResult> result, OnError error) {
  const auto* found = functions_.find(name);
  Send({name, arguments}, session, result, error,
       [arguments, function = found ? *found : nullptr](Transaction& call) {
         return store::FunctionCall::Run(call, function, arguments);
       });
}

// Data

void Backend::GetTitleData(const Session& session, const Keys& keys, OnResult<TextMap> result,
                           OnError error) {
  Send({"GetTitleData", Text::Join(keys, " ")}, session, result, error,
       [=](Transaction& call) { return EntriesFor(call.title.data, keys); });
}

void Backend::GetUserData(const Session& session, const std::string& playerId, const Keys& keys,
                          OnResult<TextMap> result, OnError error) {
  Send({"GetUserData", Text::Join(keys, " ")}, session, result, error, [=](Transaction& call) {
    store::Accounts::Require(call, playerId);
    return store::PlayerData::Read(call, playerId, keys);
  });
}

void Backend::UpdateUserData(const Session& session, const TextMap& data, const Keys& keysToRemove,
                             DataPermission permission, OnResult<Done> result, OnError error) {
  Keys keys;
  for (const auto& [key, value] : data) keys.push_back(key);
  Send({"UpdateUserData", Text::Join(keys, " ")}, session, result, error, [=](Transaction& call) {
    using store::PlayerData;
    if (data.contains(PlayerData::lastActive) || std::ranges::count(keysToRemove, PlayerData::lastActive)) {
      throw Refusal("Only the backend writes the time of the last activity");
    }
    for (const auto& [key, value] : data) PlayerData::Write(call, call.caller, key, value, permission);
    for (const std::string& key : keysToRemove) PlayerData::Remove(call, call.caller, key);
  });
}

// Items

void Backend::GetCatalog(const Session& session, OnResult<std::vector<CatalogItem>> result, OnError error) {
  Send({"GetCatalog", ""}, session, result, error, [](Transaction& call) { return call.title.catalog; });
}

void Backend::GetInventory(const Session& session, OnResult<InventoryResult> result, OnError error) {
  Send({"GetInventory", ""}, session, result, error,
       [](Transaction& call) { return store::Inventories::Read(call, call.caller); });
}

void Backend::GetCharacterInventory(const Session& session, const std::string& characterId,
                                    OnResult<InventoryResult> result, OnError error) {
  Send({"GetCharacterInventory", characterId}, session, result, error, [=](Transaction& call) {
    if (!std::ranges::count(store::Inventories::Characters(call), characterId)) {
      throw Refusal("The player has no such character");
    }
    return store::Inventories::Read(call, characterId);
  });
}

void Backend::GetCombinedInfo(const Session& session, const CombinedQuery& query,
                              OnResult<CombinedInfo> result, OnError error) {
  Send({"GetCombinedInfo", ""}, session, result, error, [=](Transaction& call) {
    CombinedInfo info;
    info.account = store::Accounts::Info(call, call.caller);
    info.inventory = store::Inventories::Read(call, call.caller);
    for (const std::string& id : store::Inventories::Characters(call)) {
      info.characters.set(id, store::Inventories::Read(call, id));
    }
    info.statistics = EntriesFor(store::Leaderboards::StatisticsOf(call, call.caller), query.statistics);
    if (!query.titleKeys.empty()) info.titleData = EntriesFor(call.title.data, query.titleKeys);
    if (!query.dataKeys.empty()) info.userData = store::PlayerData::Read(call, call.caller, query.dataKeys);
    return info;
  });
}

// Leaderboards

void Backend::GetLeaderboardAroundPlayer(const Session& session, const std::string& statistic, int32_t count,
                                         std::optional<int64_t> version, OnResult<LeaderboardResult> result,
                                         OnError error) {
  Send({"GetLeaderboard", version ? Text::Format("{0} {1}", statistic, *version) : statistic}, session,
       result, error,
       [=](Transaction& call) { return store::Leaderboards::AroundCaller(call, statistic, count, version); });
}

void Backend::UpdateStatistics(const Session& session, const Map<std::string, int32_t>& values,
                               OnResult<Done> result, OnError error) {
  Keys pairs;
  for (const auto& [name, value] : values) pairs.push_back(Text::Format("{0}={1}", name, value));
  Send({"UpdateStatistics", Text::Join(pairs, " ")}, session, result, error, [=](Transaction& call) {
    for (const auto& [name, value] : values) store::Leaderboards::Set(call, call.caller, name, value);
  });
}

// Friends and groups

void Backend::GetFriends(const Session& session, OnResult<std::vector<FriendInfo>> result, OnError error) {
  Send({"GetFriends", ""}, session, result, error,
       [](Transaction& call) { return store::Friendships::Of(call, call.caller); });
}

void Backend::AddFriend(const Session& session, const std::string& playerId, OnResult<bool> result,
                        OnError error) {
  Send({"AddFriend", playerId}, session, result, error,
       [=](Transaction& call) { return store::Friendships::Add(call, call.caller, playerId); });
}

void Backend::RemoveFriend(const Session& session, const std::string& playerId, OnResult<Done> result,
                           OnError error) {
  Send({"RemoveFriend", playerId}, session, result, error,
       [=](Transaction& call) { store::Friendships::Remove(call, call.caller, playerId); });
}

void Backend::GetGroupMembers(const Session& session, const std::string& groupId, OnResult<Keys> result,
                              OnError error) {
  Send({"GetGroupMembers", groupId}, session, result, error, [=](Transaction& call) {
    if (!store::Groups::Has(call, groupId, call.caller)) throw Refusal("The player is not in this group");
    return store::Groups::Members(call, groupId);
  });
}

void Backend::GetMembership(const Session& session, const std::string& entityId,
                            const std::string& entityType, OnResult<Keys> result, OnError error) {
  Send({"GetMembership", entityType + " " + entityId}, session, result, error, [=](Transaction& call) {
    if (entityType != "title_player_account" || entityId != call.caller) {
      throw Refusal("A player reads only his own groups");
    }
    return store::Groups::Of(call, call.caller);
  });
}

}  // namespace engine
