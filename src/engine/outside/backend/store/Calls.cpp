/*
 * Turns the bytes of a request into a call and its result into bytes. A request holds a code, a
 * session and the arguments: Admit reads the first two and picks the entry of the table, whose
 * runner unpacks the rest and calls the member function. Most of those check their arguments and
 * pass them on to the classes of the store, with the caller that Admit has named. CarryOut sends a
 * kept request through the same table, under a savepoint and with the time of the kept call.
 */
#include "engine/outside/backend/store/Calls.h"

#include <algorithm>

#include "engine/outside/backend/ChangeCounts.h"
#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/backend/store/Bounds.h"
#include "engine/outside/backend/store/Friendships.h"
#include "engine/outside/backend/store/Groups.h"
#include "engine/outside/backend/store/Inventories.h"
#include "engine/outside/backend/store/KeptCallBook.h"
#include "engine/outside/backend/store/Leaderboards.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "engine/outside/backend/store/RoomTickets.h"
#include "engine/outside/backend/store/Tickets.h"

namespace engine::store {

namespace {

// All entries for no keys.
template <class V>
Map<std::string, V> EntriesFor(const Map<std::string, V>& all, const Calls::Keys& keys) {
  if (keys.empty()) return all;
  Map<std::string, V> entries;
  for (const std::string& key : keys) {
    // A key without an entry is left out, not refused.
    if (const V* value = all.find(key)) entries.set(key, *value);
  }
  return entries;
}

// Refuses a private write whose sender doesn't know of all changes that the store has counted, so
// that an outdated device can't overwrite newer data. Counts that the client sends are only
// compared here: UpdateUserData writes them with the other entries. When there are none, the store
// raises its own, and clients that do count will notice this write.
void CheckChanges(Transaction& call, const TextMap& data) {
  ChangeCounts kept = ChangeCounts::In(PlayerData::Read(call, call.caller, {ChangeCounts::key}));
  if (data.contains(ChangeCounts::key)) {
    if (!ChangeCounts::In(data).Know(kept)) throw Refusal(BackendError::lacksChanges);
  } else {
    // Clients of the last version don't count theirs.
    kept.Add("");
    PlayerData::Write(call, call.caller, ChangeCounts::key, kept.Text(), DataPermission::Private);
  }
}

}  // namespace

// Requests carry the place in this list, LogIn being 0 and CarryOut 24. New calls belong at the
// end: one put in between would shift the codes after it, and requests that devices have kept
// would run as other calls.
const std::vector<Calls::Kind> Calls::kinds = {
    {.run = &Run<&Calls::LogIn>, .isForAnybody = true, .changes = true},
    {.run = &Run<&Calls::IssueSignInProof>, .isForAnybody = true},
    {.run = &Run<&Calls::GetRoomTicket>, .isForAnybody = true},
    {.run = &Run<&Calls::Link>, .changes = true},
    {.run = &Run<&Calls::Unlink>, .changes = true},
    {.run = &Run<&Calls::GetAccountInfo>},
    {.run = &Run<&Calls::SetDisplayName>, .changes = true},
    {.run = &Run<&Calls::GetMultiplayerToken>},
    {.run = &Run<&Calls::RunFunction>, .changes = true},
    {.run = &Run<&Calls::GetTitleData>},
    {.run = &Run<&Calls::GetUserData>},
    {.run = &Run<&Calls::UpdateUserData>, .changes = true},
    {.run = &Run<&Calls::GetCatalog>},
    {.run = &Run<&Calls::GetInventory>},
    {.run = &Run<&Calls::GetCharacterInventory>},
    {.run = &Run<&Calls::GetCombinedInfo>},
    {.run = &Run<&Calls::GetLeaderboardAroundPlayer>},
    {.run = &Run<&Calls::UpdateStatistics>, .changes = true},
    {.run = &Run<&Calls::GetFriends>},
    {.run = &Run<&Calls::AddFriend>, .changes = true},
    {.run = &Run<&Calls::RemoveFriend>, .changes = true},
    {.run = &Run<&Calls::GetGroupMembers>},
    {.run = &Run<&Calls::GetMembership>},
    {.run = &Run<&Calls::FindAccounts>, .isForAnybody = true},
    {.run = &Run<&Calls::CarryOut>},
};

// The runner's address identifies the call. One that isn't in the list gets the list's size as its
// code, which Admit refuses.
uint8_t Calls::CodeOf(Runner run) {
  return static_cast<uint8_t>(std::ranges::find(kinds, run, &Kind::run) - kinds.begin());
}

const Calls::Kind& Calls::Admit(Transaction& call, Unpacker& request) {
  const auto code = request.Take<uint8_t>();
  const auto session = request.Take<BackendSession>();
  // This must come before the code is used as an index.
  if (code >= kinds.size()) throw PackingError();
  if (kinds[code].isForAnybody) {
    // Measured before the arguments are unpacked, so a caller without a session can't cause much
    // work.
    bounds::CheckLength(request.Rest(), bounds::longestCallForAnybody);
  } else {
    // The member functions rely on call.caller, so this has to happen before the runner starts.
    Accounts::Admit(call, session);
  }
  return kinds[code];
}

std::string Calls::Answer(Transaction& call, std::string_view request) const {
  Unpacker arguments(request);
  return Admit(call, arguments).run(*this, call, arguments);
}

// Looks into the book first, so a repeated call gets its earlier answer and changes nothing.
// Otherwise it runs the call and notes the outcome, be it a result or a refusal: a refused call
// stays refused when it arrives again.
KeptCallAnswer Calls::CarryOut(Transaction& call, const KeptCall& kept) const {
  if (const std::optional<KeptCallAnswer> earlier = KeptCallBook::Find(call, kept)) return *earlier;
  Transaction then{call.db, call.title, KeptCallBook::TimeOf(call, kept), call.caller};
  KeptCallAnswer answer;
  // A refusal takes back what the kept call has written, but not the transaction around it, in
  // which the refusal is still to be noted.
  call.db.Run("SAVEPOINT keptCall");
  try {
    Unpacker request(kept.request);
    const auto code = request.Take<uint8_t>();
    // Read only to get to the arguments: the call runs for the caller who was admitted with the
    // outer request, whatever session was kept.
    request.Take<BackendSession>();
    // CarryOut isn't marked as a change itself, so a kept call can't contain another one.
    if (code >= kinds.size() || !kinds[code].changes || kinds[code].isForAnybody) throw PackingError();
    answer.result = kinds[code].run(*this, then, request);
    answer.hasResult = true;
    // A function's result has an error of its own. It is copied, so such an answer can have both a
    // result and a refusal, and what the function wrote isn't rolled back here.
    if (kinds[code].run == &Run<&Calls::RunFunction>)
      answer.refusal = Unpacker(answer.result).Take<FunctionResult>().error;
  } catch (const DatabaseError&) {
    // A DatabaseError is a std::exception too. Without this handler a busy file would be noted as
    // a lasting refusal; this way nothing is noted, and the client can try again.
    throw;
  } catch (const std::exception& error) {
    call.db.Run("ROLLBACK TO keptCall");
    answer = {.hasResult = false, .result = {}, .refusal = error.what()};
  }
  KeptCallBook::Note(then, kept, answer);
  return answer;
}

// Accounts

LoginResult Calls::LogIn(Transaction& call, LoginKind kind, const std::string& key) const {
  return Accounts::LogIn(call, kind, key);
}

std::vector<BackendSession> Calls::FindAccounts(Transaction& call, LoginKind kind,
                                                const std::string& key) const {
  return Accounts::Find(call, kind, key);
}

Done Calls::Link(Transaction& call, LoginKind kind, const std::string& key, bool force) const {
  Accounts::Link(call, kind, key, force);
  return {};
}

Done Calls::Unlink(Transaction& call, LoginKind kind) const {
  Accounts::Unlink(call, kind);
  return {};
}

AccountInfo Calls::GetAccountInfo(Transaction& call) const { return Accounts::Info(call, call.caller); }

std::string Calls::SetDisplayName(Transaction& call, const std::string& name) const {
  Accounts::SetDisplayName(call, name);
  return name;
}

std::string Calls::GetMultiplayerToken(Transaction& call, const std::string& applicationId) const {
  bounds::CheckLength(applicationId);
  return Tickets::Issue(call.db, Tickets::ForRooms(applicationId), call.caller);
}

std::string Calls::GetRoomTicket(Transaction& call, const std::string& applicationId,
                                 const std::string& playerId, const std::string& token) const {
  // The counterpart of GetMultiplayerToken: the token must have been issued for the same
  // application and to the player who is named, since this call has no session to tell who asks.
  if (Tickets::Holder(call.db, Tickets::ForRooms(applicationId), token) != playerId)
    throw Refusal("The token is not good");
  return call.roomTickets->Issue(applicationId, playerId);
}

std::string Calls::IssueSignInProof(Transaction& call, LoginKind kind, const std::string& user) const {
  bounds::CheckLength(user);
  return Tickets::Issue(call.db, Tickets::ForSignIn(kind), user);
}

FunctionResult Calls::RunFunction(Transaction& call, const std::string& name,
                                  const std::string& arguments) const {
  bounds::CheckLength(arguments, bounds::longestArguments);
  const FunctionCall::Function* function = functions.find(name);
  // An unknown name isn't refused here but goes on as a null function.
  return FunctionCall::Run(call, function ? *function : nullptr, arguments);
}

// Data

TextMap Calls::GetTitleData(Transaction& call, const Keys& keys) const {
  return EntriesFor(call.title.data, keys);
}

TextMap Calls::GetUserData(Transaction& call, const std::string& playerId, const Keys& keys) const {
  Accounts::Require(call, playerId);
  return PlayerData::Read(call, playerId, keys);
}

// Writes come before removals, so a key that is in both ends up removed. Everything that can be
// refused by its name or its counts is refused before the first write.
Done Calls::UpdateUserData(Transaction& call, const TextMap& data, const Keys& keysToRemove,
                           DataPermission permission) const {
  if (data.contains(PlayerData::lastActive) || std::ranges::count(keysToRemove, PlayerData::lastActive)) {
    throw Refusal("Only the backend writes the time of the last activity");
  }
  if (permission == DataPermission::Private) CheckChanges(call, data);
  for (const auto& [key, value] : data) PlayerData::Write(call, call.caller, key, value, permission);
  for (const std::string& key : keysToRemove) PlayerData::Remove(call, call.caller, key);
  // Comes last, to measure what is left after the removals. A refusal here follows the writes, so
  // whoever runs the call has to roll them back, as CarryOut does.
  PlayerData::CheckGrowth(call);
  return {};
}

// Items

std::vector<CatalogItem> Calls::GetCatalog(Transaction& call) const { return call.title.catalog; }

InventoryResult Calls::GetInventory(Transaction& call) const { return Inventories::Read(call, call.caller); }

InventoryResult Calls::GetCharacterInventory(Transaction& call, const std::string& characterId) const {
  // Inventories::Read takes ids of players and characters alike, so the id is first looked up
  // among the caller's own.
  if (!std::ranges::count(Inventories::Characters(call), characterId)) {
    throw Refusal("The player has no such character");
  }
  return Inventories::Read(call, characterId);
}

CombinedInfo Calls::GetCombinedInfo(Transaction& call, const CombinedQuery& query) const {
  CombinedInfo info;
  info.account = Accounts::Info(call, call.caller);
  info.inventory = Inventories::Read(call, call.caller);
  for (const std::string& id : Inventories::Characters(call)) {
    info.characters.set(id, Inventories::Read(call, id));
  }
  // No names mean all statistics here, while for the title and player data below no keys mean
  // none: without those conditions an empty list would fetch everything.
  info.statistics = EntriesFor(Leaderboards::StatisticsOf(call, call.caller), query.statistics);
  if (!query.titleKeys.empty()) info.titleData = EntriesFor(call.title.data, query.titleKeys);
  if (!query.dataKeys.empty()) info.userData = PlayerData::Read(call, call.caller, query.dataKeys);
  return info;
}

// Leaderboards

LeaderboardResult Calls::GetLeaderboardAroundPlayer(Transaction& call, const std::string& statistic,
                                                    int32_t count,
                                                    const std::optional<int64_t>& version) const {
  return Leaderboards::AroundCaller(call, statistic, count, version);
}

Done Calls::UpdateStatistics(Transaction& call, const Map<std::string, int32_t>& values) const {
  for (const auto& [name, value] : values) Leaderboards::Set(call, call.caller, name, value);
  return {};
}

// Friends and groups

std::vector<FriendInfo> Calls::GetFriends(Transaction& call) const {
  return Friendships::Of(call, call.caller);
}

bool Calls::AddFriend(Transaction& call, const std::string& playerId) const {
  return Friendships::Add(call, call.caller, playerId);
}

Done Calls::RemoveFriend(Transaction& call, const std::string& playerId) const {
  Friendships::Remove(call, call.caller, playerId);
  return {};
}

Calls::Keys Calls::GetGroupMembers(Transaction& call, const std::string& groupId) const {
  if (!Groups::Has(call, groupId, call.caller)) throw Refusal("The player is not in this group");
  return Groups::Members(call, groupId);
}

Calls::Keys Calls::GetMembership(Transaction& call, const std::string& entityId,
                                 const std::string& entityType) const {
  // The id must be the caller's own, and the type has to match this word exactly.
  if (entityType != "title_player_account" || entityId != call.caller) {
    throw Refusal("A player reads only his own groups");
  }
  return Groups::Of(call, call.caller);
}

}  // namespace engine::store
