#include <sched.h>

#include <deque>
#include <fstream>
#include <thread>

#include "Compare.h"
#include "benchmarks/engine/outside/FreeServer.h"
#include "engine/outside/backend/store/Accounts.h"
#include "engine/outside/hosting/HttpsClient.h"
#include "engine/outside/hosting/RemoteBackend.h"
#include "engine/outside/rooms/EnetLine.h"
#include "engine/outside/rooms/Protocol.h"
#include "engine/outside/rooms/Wire.h"
#include "tests/engine/outside/hosting/Loiterer.h"
#include "tests/engine/outside/hosting/ServerProgram.h"

namespace engine {
namespace {

using protocol::Notice;
using protocol::Request;
using store::Calls;

double ProcessorSeconds(pid_t process) {
  std::ifstream file("/proc/" + std::to_string(process) + "/stat");
  std::string field;
  double ticks = 0;
  for (int32_t place = 1; place <= 15 && file >> field; place++) {
    if (place >= 14) ticks += std::stod(field);
  }
  return ticks / static_cast<double>(sysconf(_SC_CLK_TCK));
}

// Of memory, at any time so far.
double MostMegabytes(pid_t process) {
  std::ifstream file("/proc/" + std::to_string(process) + "/status");
  std::string field;
  double kilobytes = 0;
  while (file >> field) {
    if (field == "VmHWM:") file >> kilobytes;
  }
  return kilobytes / 1024;
}

// One of five in a match of the hunt: twenty samples and two events a second, and a call to the backend every
// ten.
class Player {
 public:
  Player(const ServerAddress& server, BackendSession session, int32_t number)
      : backend_(server, std::to_string(number)), number_(number), session_(std::move(session)) {
    const auto token = Ask<std::string, &Calls::GetMultiplayerToken>(session_, "hunt");
    const auto ticket = Ask<std::string, &Calls::GetRoomTicket>({}, "hunt", session_.playerId, token);
    line_ = EnetLine::OpenTo({backend_.PeerAddress(), backend_.Port()});
    Send(WireWriter(Request::Enter)
             .Text("local")
             .Text("hunt")
             .Text("1")
             .Text(session_.playerId)
             .Text(ticket)
             .Texts({"Unit"}));
    const std::string room = std::to_string(number / 5);
    if (number % 5 == 0) {
      Send(WireWriter(Request::CreateRoom).Text(room).Byte(5).Flag(true).Flag(true).Count(0).Texts({}));
    } else {
      Send(WireWriter(Request::JoinLobby));
      Send(WireWriter(Request::JoinRoom).Text(room));
    }
    while (!own_) Receive();
    Send(WireWriter(Request::Instantiate)
             .Int(own_ * protocol::viewsPerOwner + 1)
             .Text("Unit")
             .Vector({})
             .Rotation(Quaternion::Identity())
             .Values({}));
  }
  void Play(int32_t frame) {
    const int32_t turn = frame + number_;
    if (turn % 5 == 0 || turn % 5 == 2) {
      Send(WireWriter(Request::Sample)
               .Int(own_ * protocol::viewsPerOwner + 1)
               .Values({Vector3(1, 2, 3), Quaternion::Identity(), 0.5f, 1.5f, true, 7}),
           true);
    }
    if (turn % 25 == 0)
      Send(WireWriter(Request::RaiseEvent)
               .Flag(false)
               .Byte(24)
               .Values({1, 2001, 12.5f, true, "ability.survivor.sprint"}));
    line_->Flush();
    Receive();
  }
  void Call() {
    if (calls_++ % 2) {
      Ask<FunctionResult, &Calls::RunFunction>(session_, "Periodic", "{}");
    } else {
      Ask<Done, &Calls::UpdateUserData>(session_, TextMap{{"resources", std::string(20'000, 'x')}},
                                        Calls::Keys(), DataPermission::Private);
    }
  }
  int64_t received = 0;
  double longestPause = 0;  // seconds between two messages of the others

 private:
  template <class Result, auto call, class... Given>
  Result Ask(const BackendSession& session, const Given&... arguments) {
    return Unpacker(backend_.Ask(Calls::Request<call>(session, arguments...))).template Take<Result>();
  }
  void Send(const WireWriter& request, bool isSample = false) { line_->Send(request.Bytes(), isSample); }
  void Receive() {
    std::vector<std::string> messages;
    if (!line_->Receive(messages)) throw std::runtime_error("A player is dropped");
    for (const std::string& message : messages) {
      WireReader notice(message);
      const auto code = static_cast<Notice>(notice.Byte());
      if (code == Notice::JoinFailed) Send(WireWriter(Request::JoinRoom).Text(std::to_string(number_ / 5)));
      if (code != Notice::Joined) continue;
      notice.Flag();  // new
      notice.Text(), notice.Byte(), notice.Flag(), notice.Flag();
      if (notice.Count() != 0) throw std::runtime_error("The room has properties");
      own_ = notice.Int();
    }
    received += std::ssize(messages);
    if (messages.empty()) return;
    const auto now = std::chrono::steady_clock::now();
    if (own_) longestPause = std::max(longestPause, std::chrono::duration<double>(now - last_).count());
    last_ = now;
  }

  RemoteBackend backend_;
  const int32_t number_;
  const BackendSession session_;
  std::unique_ptr<RoomLine> line_;
  int32_t own_ = 0, calls_ = 0;
  std::chrono::steady_clock::time_point last_ = std::chrono::steady_clock::now();
};

// From one address, the server would refuse so many.
std::vector<BackendSession> MakeAccounts(const std::string& folder, int32_t count) {
  ServerKey::Load(folder + "/server.key");  // a server with accounts doesn't start without it
  std::vector<BackendSession> sessions;
  TitleSettings title;
  title.id = "skelvane";
  BackendStore(folder + "/backend.db").Transact(title, 0, [&](store::Transaction& call) {
    for (int32_t number = 0; number < count; number++)
      sessions.push_back(store::Accounts::LogIn(call, LoginKind::CustomId, std::to_string(number)).session);
  });
  return sessions;
}

// How much of one core the server takes for 250 players in 50 matches.
void FullServer(benchmark::State& state) {
  constexpr int32_t players = 250, framesPerSecond = 50, seconds = 20;
  const BenchmarkFolder folder;
  const std::vector<BackendSession> sessions = MakeAccounts(folder.path, players);
  const test::ServerProgram server(folder.path);
  std::deque<Player> all;
  for (int32_t number = 0; number < players; number++)
    all.emplace_back(server.Address(), sessions[static_cast<size_t>(number)], number);
  for (auto _ : state) {
    const double before = ProcessorSeconds(server.Process());
    const auto start = std::chrono::steady_clock::now();
    std::jthread caller([&](const std::stop_token& stop) {
      for (int64_t call = 0; !stop.stop_requested(); call++) {
        all[static_cast<size_t>(call % players)].Call();
        std::this_thread::sleep_until(start + call * std::chrono::milliseconds(10'000 / players));
      }
    });
    for (int32_t frame = 0; frame < seconds * framesPerSecond; frame++) {
      for (Player& player : all) player.Play(frame);
      std::this_thread::sleep_until(start + (frame + 1) * std::chrono::milliseconds(1000 / framesPerSecond));
    }
    const double time = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    int64_t received = 0;
    for (const Player& player : all) received += player.received;
    state.counters["cores"] = (ProcessorSeconds(server.Process()) - before) / time;
    state.counters["messages_per_second"] = static_cast<double>(received) / time;
  }
}
BENCHMARK(FullServer)->Name("Hosting/250PlayersIn50Matches")->Iterations(1)->Unit(benchmark::kSecond);

// Does all at once that could harm the others, from an address of its own and as fast as it can.
class Attacker {
 public:
  Attacker(const ServerAddress& server, const BackendSession& session) : server_(server), session_(session) {
    const std::string path = RemoteBackend::PathFor(server.project), large(900'000, 'x');
    for (int32_t entries : {300, 50'000}) {
      Repeat(path, [=, this](const std::string& call) {
        Map<std::string, int32_t> statistics;
        for (int32_t i = 0; i < entries; i++) statistics.set(call + " " + std::to_string(i), 1'000'000);
        return Calls::Request<&Calls::UpdateStatistics>(session_, statistics);
      });
    }
    for (const std::string key : {"one", ""}) {
      Repeat(path, [=, this](const std::string& call) {
        return Calls::Request<&Calls::UpdateUserData>(session_, TextMap{{key.empty() ? call : key, large}},
                                                      Calls::Keys(), DataPermission::Public);
      });
    }
    const auto read = [this](const std::string&) {
      return Calls::Request<&Calls::GetUserData>(session_, session_.playerId, Calls::Keys());
    };
    Repeat(path, read);
    for (const std::string& user : {large, std::string()}) {
      Repeat(path, [=](const std::string& call) {
        return Calls::Request<&Calls::IssueSignInProof>({}, LoginKind::Google, call + user);
      });
    }
    Repeat(path, [](const std::string&) {
      return Calls::Request<&Calls::GetCatalog>({"somebody", "guessed"});
    });
    Repeat("/", [=](const std::string&) { return large; });
    Gather([](test::Loiterer& loiterer) { return loiterer.Greet(); });
    Gather([=, this](test::Loiterer& loiterer) { return loiterer.Post(path, Message(read)); });
  }
  ~Attacker() { isOver_ = true; }

 private:
  using Maker = std::function<std::string(const std::string& call)>;

  // The call has a name that is new, so that the server can't take it for an earlier one.
  std::string Message(const Maker& make) {
    const std::string call = std::to_string(++calls_);
    return Packer::Pack(call, int64_t{1}, make(call));
  }
  void Loop(const std::function<void()>& work) {
    threads_.emplace_back([this, work] {
      // A real one has a machine of his own: if the players here were given priority, he hasn't got it.
      const sched_param usual{};
      sched_setscheduler(0, SCHED_OTHER, &usual);
      while (!isOver_) work();
    });
  }
  // One request after the other, and a new connection whenever the server ends one.
  void Repeat(const std::string& path, const Maker& make) {
    Loop([=, this] {
      test::Loiterer connection(server_, address);
      while (!isOver_ && connection.Post(path, Message(make)) && connection.Read()) {
      }
    });
  }
  // As many connections as possible that do nothing more.
  void Gather(const std::function<bool(test::Loiterer&)>& begin) {
    Loop([=, this] {
      std::deque<test::Loiterer> all;
      while (!isOver_ && all.size() < 150 && begin(all.emplace_back(server_, address))) {
      }
      std::this_thread::sleep_for(std::chrono::seconds(3));
    });
  }

  static constexpr const char* address = "127.0.0.2";

  const ServerAddress server_;
  const BackendSession session_;
  std::atomic<int64_t> calls_ = 0;
  std::atomic<bool> isOver_ = false;
  std::vector<std::jthread> threads_;
};

// What a match and newcomers notice of an attacker: once a second somebody makes an account and enters a
// room.
void MatchAndNewcomers(benchmark::State& state, bool isAttacked) {
  constexpr int32_t players = 5, framesPerSecond = 50, seconds = 20;
  const BenchmarkFolder folder;
  const std::vector<BackendSession> sessions = MakeAccounts(folder.path, players + 1);
  const test::ServerProgram server(folder.path);
  std::deque<Player> match;
  for (int32_t number = 0; number < players; number++)
    match.emplace_back(server.Address(), sessions[static_cast<size_t>(number)], number);
  for (auto _ : state) {
    std::optional<Attacker> attacker;
    if (isAttacked) attacker.emplace(server.Address(), sessions.back());
    for (Player& player : match) player.longestPause = 0;
    const double before = ProcessorSeconds(server.Process());
    const auto start = std::chrono::steady_clock::now();
    double slowest = 0;
    std::jthread door([&] {
      for (int32_t number = 0; number < seconds; number++) {
        const auto call = start + std::chrono::seconds(number);
        std::this_thread::sleep_until(call);
        const std::string device = "newcomer " + std::to_string(number);
        const std::string login = RemoteBackend(server.Address(), device)
                                      .Ask(Calls::Request<&Calls::LogIn>({}, LoginKind::CustomId, device));
        const Player newcomer(server.Address(), Unpacker(login).Take<LoginResult>().session,
                              1000 + 5 * number);
        const std::chrono::duration<double> time = std::chrono::steady_clock::now() - call;
        slowest = std::max(slowest, time.count());
      }
    });
    for (int32_t frame = 0; frame < seconds * framesPerSecond; frame++) {
      for (Player& player : match) player.Play(frame);
      std::this_thread::sleep_until(start + (frame + 1) * std::chrono::milliseconds(1000 / framesPerSecond));
    }
    door.join();
    const double time = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    double longestPause = 0;
    for (const Player& player : match) longestPause = std::max(longestPause, player.longestPause);
    state.counters["cores"] = (ProcessorSeconds(server.Process()) - before) / time;
    state.counters["megabytes"] = MostMegabytes(server.Process());
    state.counters["longest_pause"] = longestPause;
    state.counters["slowest_newcomer"] = slowest;
  }
}
void QuietServer(benchmark::State& state) { MatchAndNewcomers(state, false); }
void AttackedServer(benchmark::State& state) { MatchAndNewcomers(state, true); }
BENCHMARK(QuietServer)->Name("Hosting/NewcomersInPeace")->Iterations(1)->Unit(benchmark::kSecond);
BENCHMARK(AttackedServer)->Name("Hosting/NewcomersUnderAttack")->Iterations(1)->Unit(benchmark::kSecond);

// Beside a request and an answer of the same sizes that do nothing, both over a connection that is kept. The
// number is that of the bytes that the player's data holds.
void RemoteCall(benchmark::State& state, size_t size) {
  constexpr int32_t calls = 300;
  FreeServer hosted;
  RemoteBackend backend(hosted.server.Address(), "key");
  const auto session = Unpacker(backend.Ask(Calls::Request<&Calls::LogIn>({}, LoginKind::CustomId, "device")))
                           .Take<LoginResult>()
                           .session;
  backend.Ask(Calls::Request<&Calls::UpdateUserData>(session, TextMap{{"resources", std::string(size, 'x')}},
                                                     Calls::Keys(), DataPermission::Private));
  const std::string request =
      Calls::Request<&Calls::GetUserData>(session, session.playerId, Calls::Keys{"resources"});
  const std::string answer = backend.Ask(request);

  const ServerKey key = ServerKey::Load(hosted.settings.folder + "/bare.key");
  const HttpsServer bare({.address = "127.0.0.1", .port = 0}, key, 10, [&](const HttpsServer::Request&) {
    return HttpsServer::Reply{HttpsServer::done, answer};
  });
  HttpsClient client(
      {.project = "", .host = "127.0.0.1", .port = bare.Port(), .fingerprint = key.fingerprint});
  Compare(
      state, calls,
      [&] {
        for (int32_t i = 0; i < calls; i++) backend.Ask(request);
      },
      [&] {
        for (int32_t i = 0; i < calls; i++) client.Post("/", request);
      });
}
void RemoteCallOf200Bytes(benchmark::State& state) { RemoteCall(state, 200); }
void RemoteCallOf20KB(benchmark::State& state) { RemoteCall(state, 20'000); }
COMPARISON(RemoteCallOf200Bytes)->Name("Hosting/RemoteCallOf200Bytes");
COMPARISON(RemoteCallOf20KB)->Name("Hosting/RemoteCallOf20KB");

}  // namespace
}  // namespace engine
