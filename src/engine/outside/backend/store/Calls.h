#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/outside/backend/Packing.h"
#include "engine/outside/backend/store/Bounds.h"
#include "engine/outside/backend/store/FunctionCall.h"

namespace engine::store {

// What clients may ask of one title. A call is a member function here and a line in the list of Calls.cpp; a
// client writes it with Request, from which the store answers it, be it in the same program or elsewhere.
class Calls {
 public:
  using Keys = std::vector<std::string>;

  // Clients and servers of another version don't understand each other. It counts the changes of calls and of
  // what they carry. Devices may still keep calls of the last version: those that change something must go on
  // to be understood.
  static constexpr int32_t version = 2;
  // Servers still serve the clients from this one on.
  static constexpr int32_t oldestClient = 1;

  std::shared_ptr<const TitleSettings> title;
  Map<std::string, FunctionCall::Function> functions;

  // For anybody
  LoginResult LogIn(Transaction& call, LoginKind kind, const std::string& key) const;
  std::vector<BackendSession> FindAccounts(Transaction& call, LoginKind kind, const std::string& key) const;
  std::string IssueSignInProof(Transaction& call, LoginKind kind, const std::string& user) const;
  std::string GetRoomTicket(Transaction& call, const std::string& applicationId, const std::string& playerId,
                            const std::string& token) const;

  // For who is logged in
  // Carries out a call that its client has kept: once, however often it arrives, and as of the time when it
  // was made.
  KeptCallAnswer CarryOut(Transaction& call, const KeptCall& kept) const;
  Done Link(Transaction& call, LoginKind kind, const std::string& key, bool force) const;
  Done Unlink(Transaction& call, LoginKind kind) const;
  AccountInfo GetAccountInfo(Transaction& call) const;
  std::string SetDisplayName(Transaction& call, const std::string& name) const;
  std::string GetMultiplayerToken(Transaction& call, const std::string& applicationId) const;
  FunctionResult RunFunction(Transaction& call, const std::string& name, const std::string& arguments) const;
  TextMap GetTitleData(Transaction& call, const Keys& keys) const;
  TextMap GetUserData(Transaction& call, const std::string& playerId, const Keys& keys) const;
  Done UpdateUserData(Transaction& call, const TextMap& data, const Keys& keysToRemove,
                      DataPermission permission) const;
  std::vector<CatalogItem> GetCatalog(Transaction& call) const;
  InventoryResult GetInventory(Transaction& call) const;
  InventoryResult GetCharacterInventory(Transaction& call, const std::string& characterId) const;
  CombinedInfo GetCombinedInfo(Transaction& call, const CombinedQuery& query) const;
  LeaderboardResult GetLeaderboardAroundPlayer(Transaction& call, const std::string& statistic, int32_t count,
                                               const std::optional<int64_t>& version) const;
  Done UpdateStatistics(Transaction& call, const Map<std::string, int32_t>& values) const;
  std::vector<FriendInfo> GetFriends(Transaction& call) const;
  bool AddFriend(Transaction& call, const std::string& playerId) const;
  Done RemoveFriend(Transaction& call, const std::string& playerId) const;
  Keys GetGroupMembers(Transaction& call, const std::string& groupId) const;
  Keys GetMembership(Transaction& call, const std::string& entityId, const std::string& entityType) const;

  // The bytes of a call. One for anybody has an empty session.
  template <auto call, class... Given>
  static std::string Request(const BackendSession& session, const Given&... arguments) {
    return RequestFor(call, CodeOf(&Run<call>), session, arguments...);
  }
  // The bytes of its result.
  std::string Answer(Transaction& call, std::string_view request) const;

  // The two steps of an answer, for a server that has something to do between them.
  using Runner = std::string (*)(const Calls&, Transaction&, Unpacker&);
  struct Kind {
    Runner run;
    bool isForAnybody = false;
    bool changes = false;  // something for which it matters how often it is done
  };
  // Reads who calls, and refuses a session that isn't good. The arguments are left in the request.
  static const Kind& Admit(Transaction& call, Unpacker& request);

 private:
  static uint8_t CodeOf(Runner run);

  template <class Result, class... Taken>
  static std::string RequestFor(Result (Calls::*)(Transaction&, Taken...) const, uint8_t code,
                                const BackendSession& session,
                                const std::remove_cvref_t<Taken>&... arguments) {
    return Packer::Pack(code, session, arguments...);
  }
  template <auto call>
  static std::string Run(const Calls& calls, Transaction& transaction, Unpacker& request) {
    return RunWith(call, calls, transaction, request);
  }
  template <class Result, class... Taken>
  static std::string RunWith(Result (Calls::*call)(Transaction&, Taken...) const, const Calls& calls,
                             Transaction& transaction, Unpacker& request) {
    request.AllowEntries(bounds::mostEntries);
    // Braces read them in their order.
    const std::tuple<std::remove_cvref_t<Taken>...> arguments{request.Take<std::remove_cvref_t<Taken>>()...};
    request.End();
    return Packer::Pack(
        std::apply([&](const auto&... each) { return (calls.*call)(transaction, each...); }, arguments));
  }

  static const std::vector<Kind> kinds;  // a call's code is its place
};

}  // namespace engine::store
