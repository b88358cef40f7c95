#include <benchmark/benchmark.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <thread>
#include <vector>

#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/scene/Client.h"

namespace engine {
namespace {

// A hundred calls to a store in a file, four from each frame; half of them write 20 KB. The slowest frame
// should take at most twice the median one, or 2 ms.
void FramesDuringCalls(benchmark::State& state) {
  using Clock = std::chrono::steady_clock;
  const auto folder = std::filesystem::temp_directory_path() / ("morvik-backend-" + std::to_string(getpid()));
  std::vector<double> frames;
  for (auto _ : state) {
    Client client;
    Backend& backend = client.Of<Backend>();
    backend.line.Connect(std::make_shared<BackendStore>(folder / "backend.db"));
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
  std::filesystem::remove_all(folder);
  std::ranges::sort(frames);
  state.counters["median_ms"] = frames[frames.size() / 2];
  state.counters["slowest_ms"] = frames.back();
}
BENCHMARK(FramesDuringCalls)->Name("Backend/FramesDuringCalls")->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
