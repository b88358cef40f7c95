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

// One of five in a match of the hunt: ten samples and two events a second, and a call to the backend every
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
    if (turn % 5 == 0) {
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
  }

  RemoteBackend backend_;
  const int32_t number_;
  const BackendSession session_;
  std::unique_ptr<RoomLine> line_;
  int32_t own_ = 0, calls_ = 0;
};

// From one address, the server would refuse so many.
std::vector<BackendSession> MakeAccounts(const std::string& folder, int32_t count) {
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
