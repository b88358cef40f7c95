/*
 * Times two pieces of work side by side and reports the median time of a single call of both.
 * First it looks for a number of repeats that fills about 20 ms, for either work on its own, then
 * it runs them in turn and divides by repeats and calls.
 */
#include "Compare.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <cstdio>

#include "engine/objects/Log.h"

namespace engine {

// Replaces the engine's own: beside the table, only faults are worth printing.
void PrintLogLine(const LogLine& line) {
  if (line.isFault) std::fprintf(stderr, "%s\n", line.text.c_str());
}

}  // namespace engine

namespace {

constexpr double secondsOfRun = 0.02;

double Time(const std::function<void()>& work, int64_t repeats) {
  auto begin = std::chrono::steady_clock::now();
  for (int64_t i = 0; i < repeats; i++) work();
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
}

// How often to repeat the work for a run that is long enough to be timed.
int64_t RepeatsFor(const std::function<void()>& work) {
  int64_t repeats = 1;
  double seconds = Time(work, repeats);
  // Doubles up to a run of at least 5 ms, then scales that to 20 ms. If 8 repeats took 8 ms, the
  // result is 8 * 0.02 / 0.008 = 20.
  while (seconds < secondsOfRun / 4) {
    repeats *= 2;
    seconds = Time(work, repeats);
  }
  // Work of 50 ms would give 0.4, cut to 0, so at least one repeat is kept.
  return std::max<int64_t>(1, static_cast<int64_t>(static_cast<double>(repeats) * secondsOfRun / seconds));
}

}  // namespace

void Compare(benchmark::State& state, int64_t calls, const std::function<void()>& ours,
             const std::function<void()>& bare) {
  for (auto _ : state) {
    int64_t ourRepeats = RepeatsFor(ours);
    int64_t bareRepeats = RepeatsFor(bare);
    std::array<double, 9> ourSeconds, bareSeconds;
    for (size_t run = 0; run < ourSeconds.size(); run++) {
      ourSeconds[run] = Time(ours, ourRepeats) / static_cast<double>(ourRepeats * calls);
      bareSeconds[run] = Time(bare, bareRepeats) / static_cast<double>(bareRepeats * calls);
    }
    auto median = [](std::array<double, 9>& values) {
      // Puts the fifth smallest of nine at index 4, which is all that a median needs; the runs
      // lose their order.
      std::nth_element(values.begin(), values.begin() + values.size() / 2, values.end());
      return values[values.size() / 2];
    };
    double ourMedian = median(ourSeconds), bareMedian = median(bareSeconds);
    state.SetIterationTime(ourMedian);
    state.counters["ours"] = ourMedian * 1e9;
    state.counters["bare"] = bareMedian * 1e9;
    state.counters["times"] = ourMedian / bareMedian;
  }
}
