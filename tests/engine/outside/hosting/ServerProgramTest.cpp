/*
 * Runs the real server as a child process and plays against it with clients in this one. The tests
 * cover two players who meet through friends, squad, rooms and leaderboard, a server with more
 * connections than its first file limit, and calls that go on while the server is killed again and
 * again. Nothing moves on its own here: a client sends and receives only while the test steps it,
 * so each wait is a loop of steps.
 */
#include "tests/engine/outside/hosting/ServerProgram.h"

#include <sys/resource.h>

#include <deque>
#include <random>

#include "engine/outside/backend/BackendStore.h"
#include "engine/outside/backend/store/Inventories.h"
#include "tests/engine/outside/hosting/Guest.h"
#include "tests/engine/outside/hosting/Loiterer.h"
#include "tests/support/RunLength.h"

namespace engine::test {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Steps the guests in turn, since one may wait for what another has yet to send. After 60 seconds
// it gives up, and the last check decides the result, so a condition met by the final step still
// counts.
bool RunGuests(std::initializer_list<Guest*> guests, const std::function<bool()>& holds) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
  while (!holds() && std::chrono::steady_clock::now() < end) {
    for (Guest* guest : guests) guest->Step();
  }
  return holds();
}

// One JSON member, such as "Type": "Friend". Nothing is escaped, so both texts must be free of
// quotes and backslashes.
std::string Quoted(const std::string& key, const std::string& text) {
  return "\"" + key + "\": \"" + text + "\"";
}

TEST(ServerProgram, BringsTwoPlayersTogether) {
  const TemporaryFolder folder;
  ServerProgram server(folder.Path());
  Guest anna("Anna", server.Address()), ben("Ben", server.Address());
  for (Guest* guest : {&anna, &ben}) {
    EXPECT_TRUE(guest->LogIn().newlyCreated) << guest->error;
    guest->Ask<std::string>(&Backend::SetDisplayName, guest->session, guest->ear->name);
  }

  // Ben has to see the invitation before he accepts it, and his answer names Anna, who sent it.
  for (const char* type : {"Friend", "Squad"}) {
    const std::string about = Quoted("Type", type) + ", ";
    anna.Run("InviteRequest", "{" + about + Quoted("UserId", ben.session.playerId) + "}");
    EXPECT_THAT(ben.Run("Periodic").json, HasSubstr("\"Anna\""));
    EXPECT_EQ(ben.Run("InviteAccept", "{" + about + Quoted("UserId", anna.session.playerId) + "}").error, "");
  }
  const auto friends = anna.Ask<std::vector<FriendInfo>>(&Backend::GetFriends, anna.session);
  ASSERT_EQ(friends.size(), 1u);
  EXPECT_EQ(friends[0].displayName, "Ben");
  EXPECT_THAT(ben.Ask<Backend::Keys>(&Backend::GetGroupMembers, ben.session, anna.session.playerId),
              ElementsAre(anna.session.playerId, ben.session.playerId));

  // The rooms take the player's id and a token that the backend gives for this app, so the login
  // has to come before Connect.
  for (Guest* guest : {&anna, &ben}) {
    const std::string token =
        guest->Ask<std::string>(&Backend::GetMultiplayerToken, guest->session, guest->rooms.appId);
    guest->rooms.credentials = {guest->session.playerId, token};
    const Client::Scope scope(*guest);
    EXPECT_TRUE(guest->rooms.Connect());
  }
  ASSERT_TRUE(RunGuests({&anna, &ben}, [&] { return anna.ear->lists > 0 && ben.ear->lists > 0; }));
  anna.rooms.CreateRoom({.name = "Squad", .places = 2}, {});
  // Ben joins by name only after the new room has reached his list.
  ASSERT_TRUE(RunGuests({&anna, &ben}, [&] { return !ben.ear->list.empty(); }));
  ben.rooms.JoinRoom("Squad");
  ASSERT_TRUE(RunGuests({&anna, &ben}, [&] { return !anna.ear->heard.empty() && !ben.ear->heard.empty(); }));
  anna.Make(5);
  ASSERT_TRUE(
      RunGuests({&anna, &ben}, [&] { return ben.BeaconOf(1001) && !ben.BeaconOf(1001)->received.empty(); }));
  const Room* room = ben.rooms.CurrentRoom();
  EXPECT_EQ(room->master->id, anna.session.playerId);

  // Ben's 40 beats Anna's 30, so the board must read "BenAnna", although Anna's score is sent
  // first.
  anna.Ask<Done>(&Backend::UpdateStatistics, anna.session, Map<std::string, int32_t>{{"tops.survivors", 30}});
  ben.Ask<Done>(&Backend::UpdateStatistics, ben.session, Map<std::string, int32_t>{{"tops.survivors", 40}});
  const auto board = anna.Ask<LeaderboardResult>(&Backend::GetLeaderboardAroundPlayer, anna.session,
                                                 "tops.survivors", 10, std::optional<int64_t>());
  ASSERT_EQ(board.entries.size(), 2u);
  EXPECT_EQ(board.entries[0].displayName + board.entries[1].displayName, "BenAnna");

  // WIFEXITED is false for a process that the signal itself has ended, so this asks for an orderly
  // stop with status 0.
  const int status = server.End(SIGTERM);
  EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) == 0);
}

TEST(ServerProgram, HasRoomForMoreConnectionsThanItMayOpenFilesAtFirst) {
  const TemporaryFolder folder;
  rlimit usual{};
  getrlimit(RLIMIT_NOFILE, &usual);
  // Only the soft limit falls to 100, and the child inherits it through fork and exec. The hard
  // limit stays, which leaves the server free to raise its own. This process gets its usual limit
  // back right after the start, as it must hold the 120 client sockets itself.
  const rlimit few{100, usual.rlim_max};
  setrlimit(RLIMIT_NOFILE, &few);
  ServerProgram server(folder.Path());
  setrlimit(RLIMIT_NOFILE, &usual);
  // A deque builds each Loiterer in place and never moves it, which matters because they can't be
  // copied and curl keeps a pointer into them.
  std::deque<Loiterer> loiterers;
  for (int32_t i = 0; i < 120; i++) loiterers.emplace_back(server.Address()).Greet();
  Guest anna("Anna", server.Address());
  EXPECT_TRUE(anna.LogIn().newlyCreated) << anna.error;
}

// Makes one call after the other, again and again, and counts those that have succeeded.
class Customer : public Guest {
 public:
  struct Call {
    std::string function, arguments;
    int32_t done = 0;
  };
  std::vector<Call> calls;

  Customer(const std::string& name, const ServerAddress& server, std::vector<Call> calls)
      : Guest(name, server), calls(std::move(calls)) {}

  void Continue() {
    // One call is under way at a time: exchange sets the flag and tells whether it was set
    // already. An error clears it but leaves next_ alone, so the next Continue makes the same call
    // again.
    if (!std::exchange(isWaiting_, true)) {
      const Scope scope(*this);
      const Call& call = calls[next_];
      backend.KeepFunction(session, call.function, call.arguments,
                           {ear.Get(), [this](const FunctionResult& result) { End(result); }},
                           {ear.Get(), [this](const BackendError&) { isWaiting_ = false; }});
    }
    Step();
  }
  bool IsWaiting() const { return isWaiting_; }

 private:
  void End(const FunctionResult& result) {
    EXPECT_EQ(result.error, "") << calls[next_].function;
    isWaiting_ = false;
    // Counts before next_ moves on, and next_ wraps around: with two calls it goes 0, 1, 0.
    calls[next_].done++;
    next_ = (next_ + 1) % calls.size();
  }

  size_t next_ = 0;
  bool isWaiting_ = false;
};

TEST(ServerProgram, NeitherLosesNorDoublesACallWhenItIsKilled) {
  const TemporaryFolder folder;
  ServerProgram server(folder.Path());
  Customer buyer("Anna", server.Address(), {{"UseAction", R"({"ItemId": "actions.box"})"}});  // for 80 HC
  Customer winner(
      "Ben", server.Address(),
      {{"BattleResult", R"({"Scores": 300, "Team": 0})"}, {"OpenLootBox", R"({"ItemId": "lootboxes.0"})"}});
  for (Customer* customer : {&buyer, &winner}) EXPECT_TRUE(customer->LogIn().newlyCreated);
  constexpr int32_t money = 1'000'000;
  // The server is stopped while the test writes to its database. The store is a temporary that is
  // gone at the end of the statement, before the server starts again.
  server.End(SIGTERM);
  BackendStore(folder.Path() + "/backend.db").Transact(TitleSettings(), 0, [&](store::Transaction& call) {
    store::Inventories::AddCurrency(call, buyer.session.playerId, "HC", money);
  });
  server.Start();

  // The fixed seed gives the same series of round lengths, from 100 to 799 ms, in each run.
  std::minstd_rand random(1);
  for (int32_t round = 0; round < RunLength(4, 100) && !HasFailure(); round++) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(100 + random() % 700);
    while (std::chrono::steady_clock::now() < end) {
      buyer.Continue();
      winner.Continue();
    }
    // SIGKILL leaves the server no chance to finish anything. It returns on the same port, so the
    // clients can reach it again, and a call without an answer stays open into the next round.
    server.End(SIGKILL);
    server.Start();
  }
  while (buyer.IsWaiting()) buyer.Step();
  while (winner.IsWaiting()) winner.Step();

  // The uses left of an item, or 0 when the player has none of it.
  const auto usesOf = [](Customer& customer, const std::string& itemId) {
    const auto inventory = customer.Ask<InventoryResult>(&Backend::GetInventory, customer.session);
    for (const ItemInstance& item : inventory.items) {
      if (item.itemId == itemId) return item.remainingUses.value_or(0);
    }
    return 0;
  };
  // Only answered calls are counted, and none is open any more. A lost call would leave the
  // server's numbers too low, a doubled one too high. After 10 purchases there must be 10 boxes
  // and 1,000,000 - 800 = 999,200 HC.
  const int32_t bought = buyer.calls.back().done, matches = winner.calls[0].done;
  EXPECT_GT(bought, 0);
  EXPECT_EQ(usesOf(buyer, "lootboxes.3"), bought);
  EXPECT_EQ(buyer.Ask<InventoryResult>(&Backend::GetInventory, buyer.session).balances["HC"],
            money - 80 * bought);
  // A match brings one box and an opening uses one up: 7 matches and 6 openings leave 1 box and a
  // statistic of 2,100.
  EXPECT_EQ(usesOf(winner, "lootboxes.0"), matches - winner.calls[1].done);
  EXPECT_EQ(winner.Ask<CombinedInfo>(&Backend::GetCombinedInfo, winner.session, CombinedQuery())
                .statistics["tops.survivors"],
            300 * matches);
}

}  // namespace
}  // namespace engine::test
