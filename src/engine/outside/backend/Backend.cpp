/*
 * Turns typed calls into packed requests for the backend, and the bytes of its answers back into
 * typed results. A public method names its call for the log, then goes through Send, straight to
 * the line, or through Keep, to the calls that wait while the backend can't be reached. Both pack
 * with Calls::Request and wrap the two callbacks in a Reader, so a Result must match what the
 * packed call answers with. The title and the cloud functions live together in calls_, which goes
 * along with what is sent. It is replaced by a changed copy and never altered in place, because
 * the store's thread may be reading the old one.
 */
#include "engine/outside/backend/Backend.h"

#include <cmath>

#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/store/Calls.h"
#include "engine/scene/Client.h"

namespace engine {

using store::Calls;

namespace {

// The kind is the index, so the names must stand in the order of LoginKind: Google is 3 and finds
// the fourth. A new kind needs its name here too, or the read goes past the end.
std::string NameOfLogin(LoginKind kind) {
  constexpr const char* names[] = {"CustomId", "AndroidDevice", "IosDevice",
                                   "Google",   "GameCenter",    "Facebook"};
  return names[static_cast<size_t>(kind)];
}

// What an update of them says of itself.
struct ToldStatistics {
  // The names alone, which serve as the key that a plan is stored and dropped under.
  std::string names;
  BackendLine::Call call;

  // For kills 3 and wins 1, met in that order, the names are "kills wins" and the details "kills=3
  // wins=1". UpdateStatistics and PlanStatistics both build their key here, so the same map yields
  // the same key in both.
  explicit ToldStatistics(const Map<std::string, int32_t>& values) {
    Backend::Keys keys, pairs;
    for (const auto& [name, value] : values) {
      keys.push_back(name);
      pairs.push_back(Text::Format("{0}={1}", name, value));
    }
    names = Text::Join(keys, " ");
    call = {"UpdateStatistics", Text::Join(pairs, " ")};
  }
};

// Hands the bytes of an answer to the callbacks that wait for its result.
template <class Result, class OnResult>
BackendLine::Answer Reader(const std::string& call, OnResult result, Backend::OnError error) {
  // The callbacks and the name are held by value, since the answer comes in a later frame, when
  // the caller's arguments are gone.
  return [result = std::move(result), error = std::move(error), call](const BackendError* failure,
                                                                      std::string_view answer) {
    if (failure) return error(*failure);
    Result value{};
    try {
      Unpacker reader(answer);
      value = reader.Take<Result>();
      reader.End();
    } catch (const PackingError& problem) {
      return error({call, problem.what()});
    }
    // Called outside the try block, so that a PackingError thrown by the callback itself isn't
    // taken for an unreadable answer.
    result(value);
  };
}

}  // namespace

// Starts from a default Calls because SetTitle copies what calls_ points to. Without an authored
// asset the title has default settings.
Backend::Backend() : calls_(std::make_shared<const Calls>()) {
  auto* authored =
      As<BackendTitle>(Client::Current().Of<Resources>().Find("Backend/Title", typeid(BackendTitle)));
  SetTitle(authored ? authored->title : TitleSettings());
}

const TitleSettings& Backend::Title() const { return *calls_->title; }

// Copying the current Calls carries over the functions added so far. Calls that were already sent
// hold the earlier copy and are answered under the earlier title. A title without an id takes the
// project's name from the client's settings.
void Backend::SetTitle(TitleSettings title) {
  if (title.id.empty()) title.id = Client::Current().settings.project;
  auto calls = std::make_shared<Calls>(*calls_);
  calls->title = std::make_shared<const TitleSettings>(std::move(title));
  calls_ = std::move(calls);
}

// Gathers the names in one copy of the title, so that calls_ is replaced once and not for each
// name.
void Backend::AddStatistics(const std::vector<std::string>& names) {
  TitleSettings title = Title();
  for (const std::string& name : names) title.AddStatistic(name);
  SetTitle(std::move(title));
}

// Works on a copy as SetTitle does: a call that is already queued still runs the function that was
// there when it was sent.
void Backend::AddFunction(const std::string& name, store::FunctionCall::Function function) {
  auto calls = std::make_shared<Calls>(*calls_);
  calls->functions.set(name, std::move(function));
  calls_ = std::move(calls);
}

template <auto call, class Result, class... Given>
void Backend::Send(const BackendLine::Call& told, const Session& session, OnResult<Result> result,
                   OnError error, const Given&... arguments) {
  // The session is copied, to tell later which one has ended.
  const auto onAnswer = [this, session,
                         read = Reader<Result>(told.name, std::move(result), std::move(error))](
                            const BackendError* failure, std::string_view answer) {
    // The caller hears his own error first, and then sessionEnded tells the others. Other refusals
    // don't touch the session.
    read(failure, answer);
    if (failure && failure->message == BackendError::notLoggedIn) sessionEnded(session);
  };
  line.Send(told, calls_, Calls::Request<call>(session, arguments...), onAnswer);
}

template <auto call, class Result, class... Given>
void Backend::Keep(const BackendLine::Call& told, const Session& session, const std::string& subject,
                   OnResult<Result> result, OnError error, const Given&... arguments) {
  // Packed with an empty session, since the session is handed over beside the request and a kept
  // call may be sent under a newer one. A refusal here doesn't raise sessionEnded by itself, as
  // one in Send does.
  kept.Add(told, session, subject, Calls::Request<call>({}, arguments...),
           Reader<Result>(told.name, std::move(result), std::move(error)));
}

// Accounts

void Backend::LogIn(LoginKind kind, const std::string& key, OnResult<LoginResult> result, OnError error) {
  // First, so that whatever the login brings about is sent behind the calls that have waited for it.
  const auto onResult = [this, result](const LoginResult& login) {
    kept.LogIn(login.session);
    result(login);
  };
  // Goes straight to the line and not through Send, so a failed login never raises sessionEnded.
  // There is no session yet, hence the empty one.
  line.Send({"LogIn", NameOfLogin(kind)}, calls_, Calls::Request<&Calls::LogIn>({}, kind, KeyFor(kind, key)),
            Reader<LoginResult>("LogIn", onResult, error));
}

void Backend::FindAccounts(LoginKind kind, const std::string& key, OnResult<std::vector<Session>> result,
                           OnError error) {
  Send<&Calls::FindAccounts>({"FindAccounts", NameOfLogin(kind)}, {}, result, error, kind, KeyFor(kind, key));
}

void Backend::Link(const Session& session, LoginKind kind, const std::string& key, bool force,
                   OnResult<Done> result, OnError error) {
  // Just the kind is told, not the key, because what is told of a call must hold no secret.
  Send<&Calls::Link>({"Link", NameOfLogin(kind)}, session, result, error, kind, KeyFor(kind, key), force);
}

void Backend::Unlink(const Session& session, LoginKind kind, OnResult<Done> result, OnError error) {
  Send<&Calls::Unlink>({"Unlink", NameOfLogin(kind)}, session, result, error, kind);
}

void Backend::GetAccountInfo(const Session& session, OnResult<AccountInfo> result, OnError error) {
  Send<&Calls::GetAccountInfo>({"GetAccountInfo", ""}, session, result, error);
}

void Backend::SetDisplayName(const Session& session, const std::string& name, OnResult<std::string> result,
                             OnError error) {
  // The fixed subject "name" groups the changes of name, so that a later one can take the place of
  // one that still waits.
  Keep<&Calls::SetDisplayName>({"SetDisplayName", name}, session, "name", result, error, name);
}

void Backend::GetMultiplayerToken(const Session& session, const std::string& applicationId,
                                  OnResult<std::string> result, OnError error) {
  Send<&Calls::GetMultiplayerToken>({"GetMultiplayerToken", applicationId}, session, result, error,
                                    applicationId);
}

void Backend::GetRoomTicket(const std::string& applicationId, const std::string& playerId,
                            const std::string& token, OnResult<std::string> result, OnError error) {
  // Needs no player's session. The token is left out of what is told, as it is a secret.
  Send<&Calls::GetRoomTicket>({"GetRoomTicket", applicationId}, {}, result, error, applicationId, playerId,
                              token);
}

void Backend::IssueSignInProof(LoginKind kind, const std::string& user, OnResult<std::string> result,
                               OnError error) {
  // Told as "SignIn", which is also the name that its errors carry. The user is a name and not yet
  // a proof, so it goes through SecretOf for each kind, even for Google and Facebook, where KeyFor
  // would leave a key as it is.
  Send<&Calls::IssueSignInProof>({"SignIn", NameOfLogin(kind)}, {}, result, error, kind, line.SecretOf(user));
}

void Backend::RunFunction(const Session& session, const std::string& name, const std::string& arguments,
                          OnResult<FunctionResult> result, OnError error) {
  // Told under the function's own name, so that errors and the line's trouble hook can tell one
  // function from another.
  Send<&Calls::RunFunction>({name, arguments}, session, result, error, name, arguments);
}

void Backend::KeepFunction(const Session& session, const std::string& name, const std::string& arguments,
                           OnResult<FunctionResult> result, OnError error) {
  // The same packed call as in RunFunction; what differs is the way it takes.
  Keep<&Calls::RunFunction>({name, arguments}, session, "", result, error, name, arguments);
}

// A proof is a secret by itself. Other keys are names, which somebody else may know.
std::string Backend::KeyFor(LoginKind kind, const std::string& key) const {
  // LogIn, FindAccounts and Link must all take their key from here. If one of them sent the bare
  // id of a device to a server, it would not match the account that another had linked by its
  // secret.
  return kind == LoginKind::Google || kind == LoginKind::Facebook ? key : line.SecretOf(key);
}

// Data

void Backend::GetTitleData(const Session& session, const Keys& keys, OnResult<TextMap> result,
                           OnError error) {
  Send<&Calls::GetTitleData>({"GetTitleData", Text::Join(keys, " ")}, session, result, error, keys);
}

void Backend::GetUserData(const Session& session, const std::string& playerId, const Keys& keys,
                          OnResult<TextMap> result, OnError error) {
  // The details hold the keys but not whose data it is: a read of "a" and "b" is told as "a b" for
  // any player.
  Send<&Calls::GetUserData>({"GetUserData", Text::Join(keys, " ")}, session, result, error, playerId, keys);
}

void Backend::UpdateUserData(const Session& session, const TextMap& data, const Keys& keysToRemove,
                             DataPermission permission, OnResult<Done> result, OnError error) {
  // Collects the keys for the log alone. The values stay out of it, and so do the keys to remove.
  Keys keys;
  for (const auto& [key, value] : data) keys.push_back(key);
  Send<&Calls::UpdateUserData>({"UpdateUserData", Text::Join(keys, " ")}, session, result, error, data,
                               keysToRemove, permission);
}

// Items

void Backend::GetCatalog(const Session& session, OnResult<std::vector<CatalogItem>> result, OnError error) {
  Send<&Calls::GetCatalog>({"GetCatalog", ""}, session, result, error);
}

void Backend::GetInventory(const Session& session, OnResult<InventoryResult> result, OnError error) {
  Send<&Calls::GetInventory>({"GetInventory", ""}, session, result, error);
}

void Backend::GetCharacterInventory(const Session& session, const std::string& characterId,
                                    OnResult<InventoryResult> result, OnError error) {
  Send<&Calls::GetCharacterInventory>({"GetCharacterInventory", characterId}, session, result, error,
                                      characterId);
}

void Backend::GetCombinedInfo(const Session& session, const CombinedQuery& query,
                              OnResult<CombinedInfo> result, OnError error) {
  Send<&Calls::GetCombinedInfo>({"GetCombinedInfo", ""}, session, result, error, query);
}

// Leaderboards

void Backend::GetLeaderboardAroundPlayer(const Session& session, const std::string& statistic, int32_t count,
                                         std::optional<int64_t> version, OnResult<LeaderboardResult> result,
                                         OnError error) {
  // For the statistic "wins" the details are "wins 3" when version 3 is asked for, and "wins" for
  // the current one.
  Send<&Calls::GetLeaderboardAroundPlayer>(
      {"GetLeaderboard", version ? Text::Format("{0} {1}", statistic, *version) : statistic}, session, result,
      error, statistic, count, version);
}

void Backend::UpdateStatistics(const Session& session, const Map<std::string, int32_t>& values,
                               OnResult<Done> result, OnError error) {
  const ToldStatistics told(values);
  // A plan for the same names is dropped first, so that its values don't arrive beside these. A
  // plan for another set of names stays, even if the sets overlap.
  kept.DropPlan(told.names);
  // A leaderboard that is reset in the meantime needs the last score before that.
  const double minute = std::floor(Client::Current().clock.Utc() / 60);
  // The minute is part of the subject: updates at 125 and 179 seconds both fall in minute 2 and
  // replace each other, while one at 180 begins minute 3 and is kept beside them.
  Keep<&Calls::UpdateStatistics>(told.call, session, Text::Format("{0} {1}", told.names, minute), result,
                                 error, values);
}

void Backend::PlanStatistics(const Session& session, const Map<std::string, int32_t>& values) {
  const ToldStatistics told(values);
  // The subject is the names without a minute, as DropPlan in UpdateStatistics looks for it. No
  // callbacks go along, so nobody here learns how it ends.
  kept.Plan(told.call, session, told.names, Calls::Request<&Calls::UpdateStatistics>({}, values));
}

// Friends and groups

void Backend::GetFriends(const Session& session, OnResult<std::vector<FriendInfo>> result, OnError error) {
  Send<&Calls::GetFriends>({"GetFriends", ""}, session, result, error);
}

void Backend::AddFriend(const Session& session, const std::string& playerId, OnResult<bool> result,
                        OnError error) {
  Send<&Calls::AddFriend>({"AddFriend", playerId}, session, result, error, playerId);
}

void Backend::RemoveFriend(const Session& session, const std::string& playerId, OnResult<Done> result,
                           OnError error) {
  Send<&Calls::RemoveFriend>({"RemoveFriend", playerId}, session, result, error, playerId);
}

void Backend::GetGroupMembers(const Session& session, const std::string& groupId, OnResult<Keys> result,
                              OnError error) {
  Send<&Calls::GetGroupMembers>({"GetGroupMembers", groupId}, session, result, error, groupId);
}

void Backend::GetMembership(const Session& session, const std::string& entityId,
                            const std::string& entityType, OnResult<Keys> result, OnError error) {
  // Told with the type before the id, though the call takes the id first.
  Send<&Calls::GetMembership>({"GetMembership", entityType + " " + entityId}, session, result, error,
                              entityId, entityType);
}

}  // namespace engine
