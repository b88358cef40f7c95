#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <functional>
#include <thread>
#include <vector>

#include "benchmarks/engine/outside/FreeServer.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/outside/hosting/RemoteBackend.h"
#include "engine/scene/Client.h"

namespace engine {
namespace {

// A hundred calls, four from each frame; half of them write 20 KB. The slowest frame should take at most
// twice the median one, or 2 ms.
void FramesDuringCalls(benchmark::State& state, const std::function<void(Client&)>& connect) {
  using Clock = std::chrono::steady_clock;
  std::vector<double> frames;
  for (auto _ : state) {
    Client client;
    connect(client);
    Backend& backend = client.Of<Backend>();
    const Ref<Object> listener = New<Object>();
    const Backend::OnError onError(listener.Get(),
                                   [&](const BackendError&) { state.SkipWithError("A call has failed"); });
    BackendSession session;
    backend.LogIn(LoginKind::CustomId, "device",
                  {listener.Get(), [&](const LoginResult& login) { session = login.session; }}, onError);
    while (!backend.line.IsIdle()) client.Frame(0.02);

    const TextMap data{{"resources", std::string(20'000, 'x')}};
    for (int sent = 0; sent < 100 || !backend.line.IsIdle();) {
      const Clock::time_point start = Clock::now();
      for (int pair = 0; pair < 2 && sent < 100; pair++, sent += 2) {
        backend.UpdateUserData(session, data, {}, DataPermission::Private, {}, onError);
        backend.GetUserData(session, session.playerId, {"resources"}, {}, onError);
      }
      client.Frame(0.02);
      frames.push_back(std::chrono::duration<double, std::milli>(Clock::now() - start).count());
      std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
  }
  std::ranges::sort(frames);
  state.counters["median_ms"] = frames[frames.size() / 2];
  state.counters["slowest_ms"] = frames.back();
}

void FramesDuringCallsToAFile(benchmark::State& state) {
  const BenchmarkFolder folder;
  FramesDuringCalls(state, [&](Client& client) {
    client.Of<Backend>().line.Connect(std::make_shared<BackendStore>(folder.path + "/backend.db"));
  });
}
void FramesDuringCallsToAServer(benchmark::State& state) {
  const FreeServer hosted;
  FramesDuringCalls(state,
                    [&](Client& client) { RemoteBackend::Join(client, hosted.server.Address(), "key"); });
}
BENCHMARK(FramesDuringCallsToAFile)
    ->Name("Backend/FramesDuringCalls")
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);
BENCHMARK(FramesDuringCallsToAServer)
    ->Name("Hosting/FramesDuringCalls")
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
