/*
 * Runs a whole game server on a thread of this process and talks to it over real connections, as
 * ordinary guests, as clients with hand-made messages and as peers that stall or send nonsense.
 * Serve starts a server on the fixture's folder and may be called again to play a restart, since
 * store and key lie in that folder. Most tests share the cloud functions Count, whose result shows
 * how often it ran, and Hold, which keeps a call open until the test releases it. The later tests
 * send each call that needs a session with sessions that don't fit, then with random changes, and
 * compare the victim's account before and after.
 */
#include "engine/outside/hosting/GameServer.h"

#include <atomic>
#include <ctime>
#include <deque>
#include <filesystem>
#include <map>
#include <random>
#include <thread>

#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/backend/store/Calls.h"
#include "engine/outside/backend/store/Database.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "engine/outside/hosting/ServerKey.h"
#include "tests/engine/outside/hosting/Guest.h"
#include "tests/engine/outside/hosting/Loiterer.h"
#include "tests/support/RunLength.h"

namespace engine::test {
namespace {

using testing::EndsWith;
using testing::HasSubstr;
using testing::StartsWith;

// A server in this process, whose one cloud function adds to a counter.
class Hosted : public testing::Test {
 protected:
  void SetUp() override { Serve({}); }
  void TearDown() override { thread_ = {}; }

  // The order matters: Run uses the server, and assigning an empty jthread asks the old one to
  // stop and joins it. Only then may the server go.
  void Stop() {
    thread_ = {};
    server.reset();
  }
  // Port 0 lets the system choose a free one, so the address has to be asked for again after each
  // Serve. If the server's constructor throws, no thread is started and server stays empty.
  void Serve(GameServer::Settings settings) {
    Stop();
    settings.folder = folder.Path();
    settings.project = "game";
    settings.place = {.address = "127.0.0.1", .port = 0};
    server.emplace(settings, calls_);
    thread_ = std::jthread(
        [this](const std::stop_token& stop) { server->Run([&] { return stop.stop_requested(); }); });
  }

  TemporaryFolder folder;
  std::optional<GameServer> server;
  // A test that has called "Hold" must set this to false and notify, or the function goes on
  // waiting on the server's side.
  std::atomic<bool> isStoreHeld = false;  // by the function "Hold", until it is false again

 private:
  static std::string Count(store::FunctionCall& call) {
    // A note that is absent or no number counts as 0, so the first call gives "1".
    const int32_t count =
        Text::ParseInt32(store::PlayerData::Note(call, call.caller, "count").value_or("0")).value_or(0) + 1;
    store::PlayerData::SetNote(call, call.caller, "count", ToText(count));
    return ToText(count);
  }
  std::shared_ptr<const store::Calls> MakeCalls() {
    auto calls = std::make_shared<store::Calls>();
    calls->title = std::make_shared<const TitleSettings>(
        TitleSettings{.id = "game", .data = {}, .catalog = {}, .resetPeriods = {}, .statistics = {"gold"}});
    calls->functions.set("Count", &Count);
    // The first notification wakes a test that waits for the call to have arrived. The wait after
    // it lasts as long as the value is true.
    calls->functions.set("Hold", [this](store::FunctionCall&) {
      isStoreHeld = true;
      isStoreHeld.notify_all();
      isStoreHeld.wait(true);
      return "{}";
    });
    return calls;
  }

  const std::shared_ptr<const store::Calls> calls_ = MakeCalls();
  std::jthread thread_;
};

TEST_F(Hosted, ClientsTellAServerThatIsDownFromAnotherOneAndFromAnotherVersion) {
  const ServerAddress right = server->Address();
  ServerAddress wrongKey = right, otherGame = right, nobody = right;
  // Each address differs from the right one in a single field, so the mishap can be put down to
  // that field. The login with the right one at the end shows that the rest was in order.
  wrongKey.fingerprint.back() ^= 1;
  otherGame.project = "arena";
  nobody.port = 1;
  for (const auto& [address, mishap] : {std::pair(wrongKey, Mishap::ServerIsAnother),
                                        {otherGame, Mishap::ServerOfOtherVersion},
                                        {nobody, Mishap::BackendUnreachable}}) {
    Guest guest("Anna", address);
    EXPECT_EQ(guest.LogIn().session.playerId, "");
    EXPECT_TRUE(guest.Of<Mishaps>().Has(mishap)) << guest.error;
  }
  Guest guest("Anna", right);
  EXPECT_NE(guest.LogIn().session.playerId, "") << guest.error;
}

TEST_F(Hosted, ACallThatComesAgainHasItsEffectOnceAlsoAfterARestart) {
  Guest anna("Anna", server->Address());
  anna.LogIn();
  // The number is what marks a message as a copy: the same client name with the same number is the
  // same call, sent again.
  const auto message = [&](int64_t number) {
    return Packer::Pack(
        std::string("a client"), number,
        store::Calls::Request<&store::Calls::RunFunction>(anna.session, std::string("Count"), std::string()));
  };
  const auto post = [&](int64_t number) {
    // A new client each time, because Serve changes the port.
    const HttpsClient::Reply reply =
        HttpsClient(server->Address()).Post(RemoteBackend::PathFor("game"), message(number));
    return reply.status == HttpsServer::done ? Unpacker(reply.body).Take<FunctionResult>().json : reply.body;
  };
  EXPECT_EQ(post(1), "1");
  EXPECT_EQ(post(1), "1");
  Serve({});
  // The answer to number 1 comes from the store, as the server that first gave it is gone. Had the
  // function run again, this would be "2".
  EXPECT_EQ(post(1), "1");
  EXPECT_EQ(post(2), "2");
  // Number 2 has been answered, so 1 can only be late and gets no second answer. The "3" that
  // follows shows that it wasn't counted either.
  EXPECT_THAT(post(1), HasSubstr("over")) << "a late copy of an answered call";
  EXPECT_EQ(post(3), "3");
}

// What the first version wrote and sent, byte by byte: nothing here follows a change of today's code.

constexpr store::Database::Sql firstStore = R"(
  BEGIN IMMEDIATE;
  CREATE TABLE IF NOT EXISTS players (
    id TEXT PRIMARY KEY, title TEXT, name TEXT DEFAULT '', lastLogin REAL);
  CREATE TABLE IF NOT EXISTS logins (
    title TEXT, kind INTEGER, identity TEXT, player TEXT, UNIQUE (title, kind, identity), UNIQUE (player, kind));
  CREATE TABLE IF NOT EXISTS tickets (hash TEXT PRIMARY KEY, purpose TEXT, holder TEXT);
  CREATE INDEX IF NOT EXISTS ticketsByHolder ON tickets (holder, purpose);
  CREATE TABLE IF NOT EXISTS data (player TEXT, key TEXT, value TEXT, isPublic INTEGER, UNIQUE (player, key));
  CREATE TABLE IF NOT EXISTS notes (player TEXT, key TEXT, value TEXT, UNIQUE (player, key));
  CREATE TABLE IF NOT EXISTS characters (id TEXT PRIMARY KEY, player TEXT, name TEXT, UNIQUE (player, name));
  CREATE TABLE IF NOT EXISTS items (
    instance INTEGER PRIMARY KEY, owner TEXT, item TEXT, uses INTEGER, UNIQUE (owner, item));
  CREATE TABLE IF NOT EXISTS itemData (instance INTEGER, key TEXT, value TEXT, UNIQUE (instance, key));
  CREATE TABLE IF NOT EXISTS balances (player TEXT, code TEXT, amount INTEGER, UNIQUE (player, code));
  CREATE TABLE IF NOT EXISTS scores (
    id INTEGER PRIMARY KEY AUTOINCREMENT, title TEXT, statistic TEXT, version INTEGER, player TEXT,
    value INTEGER, UNIQUE (player, statistic, version));
  CREATE INDEX IF NOT EXISTS scoresByPlace ON scores (title, statistic, version, value DESC, id);
  CREATE TABLE IF NOT EXISTS friends (player TEXT, other TEXT, UNIQUE (player, other));
  CREATE TABLE IF NOT EXISTS members (title TEXT, groupId TEXT, player TEXT, UNIQUE (player, groupId));
  CREATE INDEX IF NOT EXISTS membersByGroup ON members (title, groupId);
  INSERT INTO players VALUES ('0A0A0A0A', 'game', 'Anna', 1700000000), ('0B0B0B0B', 'game', 'Ben', 1700000000);
  INSERT INTO logins VALUES ('game', 0, 'c519e8bbb79fe553a25f4326ff8043a7d012dee4', '0A0A0A0A');
  INSERT INTO data VALUES ('0A0A0A0A', 'longs', '{"items": []}', 0);
  INSERT INTO notes VALUES ('0A0A0A0A', 'count', '41');
  INSERT INTO balances VALUES ('0A0A0A0A', 'SC', 5098);
  INSERT INTO friends VALUES ('0A0A0A0A', '0B0B0B0B');
  COMMIT;
)";

// A text is sent as four bytes of length, lowest first, and then its characters: "SC" becomes 2,
// 0, 0, 0, 'S', 'C'. Only the first length byte is filled, so the text must be shorter than 256.
std::string Sent(std::string_view text) {
  const auto size = static_cast<char>(text.size());
  return std::string{size, 0, 0, 0} + std::string(text);
}

TEST_F(Hosted, TheStoreAndTheClientsOfTheFirstVersionAreServed) {
  using namespace std::string_literals;
  const std::string file = folder.Path() + "/backend.db";
  Stop();
  // The files beside the database have to go too. SQLite would otherwise apply a log left from the
  // old one to the new one.
  for (const char* ending : {"", "-wal", "-shm", ".copy"}) std::filesystem::remove(file + ending);
  const store::Patience patience = 1;
  // The database is a temporary, closed at the end of this line, before the server opens the file.
  store::Database(file, patience).RunScript(firstStore);
  Serve({});

  HttpsClient client(server->Address());
  // The lambda keeps its own count, so each post is a new call, from 1 up. The path is written out
  // here instead of being taken from RemoteBackend, so that it stays as it is when that changes.
  auto post = [&, number = '\0'](const std::string& call) mutable {
    const std::string count = {++number, 0, 0, 0, 0, 0, 0, 0};
    const std::string message = Sent("a client") + count + Sent(call);
    const HttpsClient::Reply reply = client.Post("/1.2/game", message);
    EXPECT_EQ(reply.status, HttpsServer::done) << reply.body;
    return reply.body;
  };
  // Two empty texts, the id and the ticket of no session, take eight zero bytes. The literals
  // below need their s, since a plain one would end at its first zero byte.
  const std::string nobody(8, '\0'), customId(4, '\0');
  const std::string login = post("\0"s + nobody + customId + Sent("phone"));
  ASSERT_THAT(login, StartsWith(Sent("0A0A0A0A")));
  EXPECT_THAT(login, EndsWith("\0\0"s)) << "neither a new account nor an outdated one";
  // Without the two flags at its end, the answer is the session as it was packed, ready to be sent
  // back with the next calls.
  const std::string session = login.substr(0, login.size() - 2);

  // A list is sent as its count in four bytes and then its entries: here one key goes out, and one
  // key with its value comes back.
  EXPECT_EQ(post("\x0a"s + session + Sent("0A0A0A0A") + "\1\0\0\0"s + Sent("longs")),
            "\1\0\0\0"s + Sent("longs") + Sent("{\"items\": []}"));
  // No items, then one balance. 5098 is 0x13EA, so with the lowest byte first it reads ea 13 00
  // 00.
  EXPECT_EQ(post("\x0d"s + session), "\0\0\0\0\1\0\0\0"s + Sent("SC") + "\xea\x13\0\0"s);
  // The stored count was 41.
  EXPECT_EQ(post("\x08"s + session + Sent("Count") + Sent("{}")), Sent("42") + Sent("") + "\0\0\0\0"s);
  EXPECT_THAT(post("\x12"s + session), StartsWith("\1\0\0\0"s + Sent("0B0B0B0B") + Sent("Ben")));
}

TEST_F(Hosted, ASignInBelongsToTheUserOfAMachine) {
  const auto account = [&](const std::string& userKey) {
    Guest guest("Anna", server->Address(), userKey);
    // The name "user" is the same for each guest; only the key differs. The accounts may therefore
    // differ between keys, but have to be found again with the same one.
    const auto code = guest.Ask<std::string>(&Backend::IssueSignInProof, LoginKind::Google, "user");
    return std::pair(guest.Ask<LoginResult>(&Backend::LogIn, LoginKind::Google, code).session.playerId,
                     guest.Ask<LoginResult>(&Backend::LogIn, LoginKind::GameCenter, "user").session.playerId);
  };
  const auto anna = account("key of Anna"), ben = account("key of Ben");
  EXPECT_EQ(account("key of Anna"), anna);
  EXPECT_NE(anna.first, ben.first);
  EXPECT_NE(anna.second, ben.second);
}

TEST_F(Hosted, AStoreIsNotServedWithoutItsKey) {
  Guest("Anna", server->Address()).LogIn();
  const std::string key = folder.Path() + "/server.key";
  std::filesystem::remove(key);
  EXPECT_THROW(Serve({}), std::runtime_error);
  // No new key may be made in its place: to clients that hold the old fingerprint, the server
  // would be another one.
  EXPECT_FALSE(std::filesystem::exists(key));
}

TEST_F(Hosted, ATicketOpensTheRoomsOnce) {
  Guest anna("Anna", server->Address());
  anna.LogIn();
  const auto token = anna.Ask<std::string>(&Backend::GetMultiplayerToken, anna.session, "app");
  const auto ticket = anna.Ask<std::string>(&Backend::GetRoomTicket, "app", anna.session.playerId, token);
  EXPECT_NE(ticket, "");
  anna.rooms.appId = "app";
  anna.rooms.hidesToken = false;
  // The token itself opens nothing there, and neither does a ticket that has been used.
  for (const auto& [secret, opens] : {std::pair(token, false), {ticket, true}, {ticket, false}}) {
    const Client::Scope scope(anna);
    anna.rooms.credentials = {anna.session.playerId, secret};
    // Connect only begins; the steps below carry it on until it is connected or has given up.
    ASSERT_TRUE(anna.rooms.Connect());
    while (anna.rooms.IsActive() && !anna.rooms.IsConnected()) anna.Step();
    EXPECT_EQ(anna.rooms.IsConnected(), opens);
    anna.rooms.Disconnect();
    anna.Step();
  }
  anna.Ask<std::string>(&Backend::GetRoomTicket, "app", anna.session.playerId, "guessed");
  EXPECT_THAT(anna.error, HasSubstr("not good"));
}

TEST_F(Hosted, TheRoomsLetPlayersInWhileACallHoldsTheStore) {
  Guest anna("Anna", server->Address()), eve("Eve", server->Address());
  anna.LogIn();
  eve.LogIn();
  const auto token = anna.Ask<std::string>(&Backend::GetMultiplayerToken, anna.session, "app");
  const auto ticket = anna.Ask<std::string>(&Backend::GetRoomTicket, "app", anna.session.playerId, token);
  // The post returns only when the function does, so it needs a thread of its own. Anna's ticket
  // is fetched before, as her call would have to wait for the store as well.
  std::jthread holder([&] {
    HttpsClient(server->Address())
        .Post(RemoteBackend::PathFor("game"),
              Packer::Pack(std::string("eve"), int64_t{1},
                           store::Calls::Request<&store::Calls::RunFunction>(eve.session, std::string("Hold"),
                                                                             std::string())));
  });
  // Returns once the function has set the value to true, so the store is held from here on.
  isStoreHeld.wait(false);
  anna.rooms.appId = "app";
  anna.rooms.hidesToken = false;
  anna.rooms.credentials = {anna.session.playerId, ticket};
  {
    const Client::Scope scope(anna);
    ASSERT_TRUE(anna.rooms.Connect());
  }
  while (anna.rooms.IsActive() && !anna.rooms.IsConnected()) anna.Step();
  EXPECT_TRUE(anna.rooms.IsConnected());
  // Only with this does the connection above prove anything: the call was still holding the store
  // when Anna got in.
  EXPECT_TRUE(isStoreHeld);
  isStoreHeld = false;
  isStoreHeld.notify_all();
}

TEST_F(Hosted, AHandshakeThatStopsHalfWayCostsNothing) {
  std::deque<Loiterer> loiterers;
  for (int32_t i = 0; i < 8; i++) EXPECT_TRUE(loiterers.emplace_back(server->Address()).Greet());
  // Gives the server time to finish its work on the greetings, which is not to be measured.
  std::this_thread::sleep_for(std::chrono::milliseconds(200));
  // std::clock counts the processor time of all threads of the process. This one sleeps meanwhile,
  // so what is measured is the server's.
  const std::clock_t before = std::clock();
  std::this_thread::sleep_for(std::chrono::seconds(1));
  const double processorSeconds = static_cast<double>(std::clock() - before) / CLOCKS_PER_SEC;
  EXPECT_LT(processorSeconds, 0.15) << "a thread that never rests takes several times as much";
}

// Of eight megabytes that may wait for one sender.
TEST_F(Hosted, WhoDoesNotReadHisAnswersGetsNoMore) {
  // The same key as the running server's, so that its address needs only another port to fit this
  // one as well.
  const ServerKey key = ServerKey::Load(folder.Path() + "/server.key");
  const HttpsServer generous({.address = "127.0.0.1"}, key, 100, [](const HttpsServer::Request&) {
    return HttpsServer::Reply{HttpsServer::done, std::string(1'000'000, 'x')};
  });
  ServerAddress address = server->Address();
  address.port = generous.Port();
  HttpsClient reader(address);
  {
    std::deque<Loiterer> loiterers;
    // Nine answers of 1,000,000 bytes that nobody reads are more than the eight megabytes. The
    // reader comes from the same address and therefore is turned away too, though he reads his
    // answers.
    for (int32_t i = 0; i < 9; i++) EXPECT_TRUE(loiterers.emplace_back(address).Post("/", ""));
    while (reader.Post("/", "").status == HttpsServer::done) {
    }
    // Once they have left, what waited for them must no longer count, and the reader is served
    // again. Both loops ask repeatedly, since neither change is there at once.
    loiterers.clear();
  }
  while (reader.Post("/", "").status != HttpsServer::done) {
  }
}

TEST_F(Hosted, CallsOfNobodyCountAgainstTheirAddress) {
  // With nothing added per second, the five calls are all there will be, however slowly the test
  // runs.
  Serve({.calls = {.atOnce = 5, .perSecond = 0}});
  HttpsClient client(server->Address());
  const auto post = [&](const std::string& path) {
    return client
        .Post(path, Packer::Pack(std::string("a client"), int64_t{1},
                                 store::Calls::Request<&store::Calls::GetCatalog>({"somebody", "guessed"})))
        .status;
  };
  // These three and the two to an unknown path below use up the five. After that even the path
  // decides nothing: both get the same reply.
  for (const int32_t version : {2, 2, 1}) {
    EXPECT_EQ(post(RemoteBackend::PathFor("game", version)), HttpsServer::refused)
        << "of a client " << version;
  }
  for (int32_t i = 0; i < 2; i++) EXPECT_EQ(post("/elsewhere"), HttpsServer::unknown);
  for (const std::string& path : {RemoteBackend::PathFor("game"), std::string("/elsewhere")})
    EXPECT_EQ(post(path), HttpsServer::tooMany);
}

TEST_F(Hosted, APlayerHearsOfAServerThatTakesHisCallAndNeverAnswers) {
  Guest anna("Anna", server->Address());
  anna.LogIn();
  const Client::Scope scope(anna);
  // No callbacks are given. The player is to learn of it from the mishap alone.
  anna.backend.RunFunction(anna.session, "Hold", "", {}, {});
  while (!anna.Of<Mishaps>().Has(Mishap::BackendUnreachable)) anna.Step();
  // The call did arrive, so the mishap comes from the answer that stays away and not from a failed
  // connection.
  EXPECT_TRUE(isStoreHeld);
  isStoreHeld = false;
  isStoreHeld.notify_all();
}

TEST_F(Hosted, BoundsCallsAccountsAndTheLengthOfARequest) {
  // Anna's login takes the only new account, so Ben's is refused although he is somebody else.
  Serve({.calls = {.atOnce = 5, .perSecond = 0}, .newAccounts = {.atOnce = 1, .perSecond = 0}});
  Guest anna("Anna", server->Address()), ben("Ben", server->Address());
  EXPECT_NE(anna.LogIn().session.playerId, "");
  EXPECT_EQ(ben.LogIn().session.playerId, "");
  EXPECT_THAT(ben.error, HasSubstr("too many new accounts"));

  HttpsClient client(server->Address());
  const auto post = [&](const std::string& body) {
    return client.Post(RemoteBackend::PathFor("game"), body);
  };
  const std::string call = Packer::Pack(std::string("a client"), int64_t{1},
                                        store::Calls::Request<&store::Calls::GetCatalog>(anna.session));
  // All five go through, so Anna's login has not used up any of them. They are copies of one
  // message, and copies count as well.
  for (int32_t i = 0; i < 5; i++) EXPECT_EQ(post(call).status, HttpsServer::done);
  EXPECT_EQ(post(call).status, HttpsServer::tooMany);
  EXPECT_THAT(post(std::string(HttpsServer::longestRequest + 1, 'x')).body, HasSubstr("too long"));
  // One byte too many still gets an answer that says so. At five times the length the server hangs
  // up before it has read everything, and the client sees a lost connection.
  EXPECT_EQ(post(std::string(5 * HttpsServer::longestRequest, 'x')).end, HttpsClient::Reply::Lost);
}

TEST_F(Hosted, AnAnswerWithoutEndIsCutOff) {
  const ServerKey key = ServerKey::Load(folder.Path() + "/server.key");
  const HttpsServer boundless({.address = "127.0.0.1"}, key, 10, [](const HttpsServer::Request&) {
    // One byte more than the client takes.
    return HttpsServer::Reply{HttpsServer::done, std::string(HttpsClient::longestAnswer + 1, 'x')};
  });
  ServerAddress address = server->Address();
  address.port = boundless.Port();
  const HttpsClient::Reply reply = HttpsClient(address).Post("/", "");
  EXPECT_EQ(reply.status, HttpsServer::failed);
  // The body is a short message then, not the part of the answer that had already arrived.
  EXPECT_LT(reply.body.size(), 100u);
}

// A request of each call that needs a session. The player's id stands where a call takes one.
std::vector<std::string> EveryCall(const BackendSession& session, const std::string& playerId) {
  using store::Calls;
  // Victim stores her data under this key, so a call that were granted would read or overwrite
  // just that.
  const Calls::Keys keys{"secret"};
  return {Calls::Request<&Calls::Link>(session, LoginKind::IosDevice, "another", true),
          Calls::Request<&Calls::Unlink>(session, LoginKind::GameCenter),
          Calls::Request<&Calls::GetAccountInfo>(session),
          Calls::Request<&Calls::SetDisplayName>(session, "Eve"),
          Calls::Request<&Calls::GetMultiplayerToken>(session, "app"),
          Calls::Request<&Calls::RunFunction>(session, "Count", "{\"UserId\": 1}"),
          Calls::Request<&Calls::GetTitleData>(session, keys),
          Calls::Request<&Calls::GetUserData>(session, playerId, keys),
          Calls::Request<&Calls::UpdateUserData>(session, TextMap{{"secret", "changed"}}, keys,
                                                 DataPermission::Public),
          Calls::Request<&Calls::GetCatalog>(session),
          Calls::Request<&Calls::GetInventory>(session),
          Calls::Request<&Calls::GetCharacterInventory>(session, playerId),
          Calls::Request<&Calls::GetCombinedInfo>(
              session, CombinedQuery{.titleKeys = keys, .dataKeys = keys, .statistics = {}}),
          Calls::Request<&Calls::GetLeaderboardAroundPlayer>(session, "gold", 10, std::optional<int64_t>(1)),
          Calls::Request<&Calls::UpdateStatistics>(session, Map<std::string, int32_t>{{"gold", 7}}),
          Calls::Request<&Calls::GetFriends>(session),
          Calls::Request<&Calls::AddFriend>(session, playerId),
          Calls::Request<&Calls::RemoveFriend>(session, playerId),
          Calls::Request<&Calls::GetGroupMembers>(session, playerId),
          Calls::Request<&Calls::GetMembership>(session, playerId, "title_player_account"),
          Calls::Request<&Calls::CarryOut>(session,
                                           KeptCall{"run", 1, 0,
                                                    Calls::Request<&Calls::UpdateStatistics>(
                                                        session, Map<std::string, int32_t>{{"gold", 7}})})};
}

// The account of somebody whom others attack, as he sees it.
class Victim : public Guest {
 public:
  explicit Victim(const ServerAddress& server) : Guest("Anna", server) {
    LogIn();
    Ask<Done>(&Backend::UpdateUserData, session, TextMap{{"secret", "the secret of Anna"}}, Backend::Keys(),
              DataPermission::Private);
    Ask<Done>(&Backend::UpdateStatistics, session, Map<std::string, int32_t>{{"gold", 5}});
  }
  // Packed into one string, the state can be compared byte for byte. It is read with her own
  // session, so a comparison also fails if she has lost that.
  std::string Account() {
    return Packer::Pack(
        Ask<CombinedInfo>(&Backend::GetCombinedInfo, session,
                          CombinedQuery{.titleKeys = {}, .dataKeys = {"secret"}, .statistics = {}}),
        Ask<std::vector<FriendInfo>>(&Backend::GetFriends, session));
  }
};

TEST_F(Hosted, NoCallIsGrantedToAnothersAnExpiredOrNoSession) {
  Victim anna(server->Address());
  Guest eve("Eve", server->Address());
  const BackendSession expired = eve.LogIn().session;
  // After this many further logins the ticket of the first is no longer good, which makes a
  // session that was once valid.
  for (int32_t login = 0; login < 33; login++) eve.LogIn();
  const std::string before = anna.Account();

  HttpsClient client(server->Address());
  // In turn: Anna's id with Eve's ticket, Anna's id with none, no session at all, and Eve's own
  // after it has expired.
  for (const BackendSession& session :
       {BackendSession{anna.session.playerId, eve.session.ticket}, BackendSession{anna.session.playerId, ""},
        BackendSession(), expired}) {
    // The numbers start again with each session under the same client name. The reply must still
    // be about the login and not about a late copy.
    int64_t number = 0;
    for (const std::string& call : EveryCall(session, anna.session.playerId)) {
      const auto reply =
          client.Post(RemoteBackend::PathFor("game"), Packer::Pack(std::string("eve"), ++number, call));
      EXPECT_EQ(reply.body, "Not logged in") << number;
    }
  }
  EXPECT_EQ(anna.Account(), before);
}

// Eve changes a few bytes in calls of her own, and in such as pretend to be Anna's.
TEST_F(Hosted, MutatedRequestsHarmNobody) {
  // So much is allowed that no message is turned away for its number alone; each gets as far as
  // its content lets it.
  Serve({.calls = {.atOnce = 1e9, .perSecond = 1}, .newAccounts = {.atOnce = 1e9, .perSecond = 1}});
  Victim anna(server->Address());
  Guest eve("Eve", server->Address());
  eve.LogIn();
  const std::string before = anna.Account();
  // In Eve's own calls Anna's id stands as the target. In the pretended ones below it is the
  // caller's, with Eve's ticket.
  std::vector<std::string> calls = EveryCall(eve.session, anna.session.playerId);
  for (std::string& call : EveryCall({anna.session.playerId, eve.session.ticket}, eve.session.playerId))
    calls.push_back(std::move(call));
  calls.push_back(store::Calls::Request<&store::Calls::LogIn>({}, LoginKind::CustomId, "eve"));
  calls.push_back(store::Calls::Request<&store::Calls::IssueSignInProof>({}, LoginKind::Google, "user"));
  calls.push_back(
      store::Calls::Request<&store::Calls::GetRoomTicket>({}, "app", anna.session.playerId, "token"));

  // The seed is fixed, so a message that fails does so again in the next run.
  std::minstd_rand random(1);
  HttpsClient client(server->Address());
  std::map<int32_t, int32_t> replies;
  for (int64_t number = 1; number <= RunLength(3000, 100'000); number++) {
    std::string message = Packer::Pack(std::string("eve"), number, calls[random() % calls.size()]);
    // From none to three changes. The unchanged messages make sure that whole calls are among them
    // too.
    for (uint32_t changes = random() % 4; changes > 0; changes--) {
      const size_t place = random() % message.size();
      switch (random() % 4) {
        case 0:
          message[place] = static_cast<char>(random());
          break;
        case 1:
          // The remainder is taken before the shift, so exactly one of the eight bits flips.
          message[place] ^= static_cast<char>(1 << random() % 8);
          break;
        case 2:
          // Doubles up to 39 bytes from anywhere in the message, which shifts the lengths and
          // counts behind them.
          message.insert(place, message.substr(random() % message.size(), random() % 40));
          break;
        default:
          message.erase(place, random() % 8);
          // An empty message would make the remainders above divide by zero at the next change.
          if (message.empty()) message = "x";
      }
    }
    const HttpsClient::Reply reply = client.Post(RemoteBackend::PathFor("game"), message);
    // Even nonsense gets a proper answer: the connection is not dropped, no call ends in an inner
    // failure, and the secret is in no reply.
    ASSERT_EQ(reply.end, HttpsClient::Reply::Answered) << reply.body;
    ASSERT_NE(reply.status, HttpsServer::failed);
    ASSERT_EQ(reply.body.find("the secret of Anna"), reply.body.npos);
    replies[reply.status]++;
  }
  EXPECT_EQ(anna.Account(), before);
  // If one of these never occurred, the changes would have been too wild or too tame to test much.
  for (int32_t status : {HttpsServer::done, HttpsServer::refused, HttpsServer::unclear})
    EXPECT_GT(replies[status], 0);
}

TEST(ServerAddress, IsReadFromAWholeLineOnly) {
  // The fingerprint has 64 characters. Among the broken lines are one with 63 and one with 65,
  // port 0, and 65536, which is one above the highest port.
  const std::string fingerprint(64, 'a'), line = "arena@play.example.org:7714/" + fingerprint;
  ASSERT_TRUE(ServerAddress::Read(line));
  // Reading and writing are each other's reverse for a whole line.
  EXPECT_EQ(ServerAddress::Read(line)->Line(), line);
  for (const std::string& broken :
       {std::string(), line.substr(1 + line.find('@')), line.substr(0, line.size() - 1), line + "b",
        "arena@:7714/" + fingerprint, "arena@host:0/" + fingerprint, "arena@host:65536/" + fingerprint,
        "../arena@host:7714/" + fingerprint, "arena@host/x:7714/" + fingerprint})
    EXPECT_FALSE(ServerAddress::Read(broken)) << broken;
}

}  // namespace
}  // namespace engine::test
