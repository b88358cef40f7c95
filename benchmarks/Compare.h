#pragma once

#include <benchmark/benchmark.h>

#include <cstdint>
#include <functional>

// Times something beside a bare twin that does the same work without our code. Both do `calls` calls each
// time they are called. They take turns, nine runs each, so that a busy machine slows both alike; what counts
// are the medians. The report tells the time of one call in "ours" and "bare", both in nanoseconds, and in
// "times" how often the bare one would fit in.
//
//   void FindInterface(benchmark::State& state) {
//     ...
//     Compare(state, 1000, [&] { ... }, [&] { ... });
//   }
//   COMPARISON(FindInterface);
void Compare(benchmark::State& state, int64_t calls, const std::function<void()>& ours,
             const std::function<void()>& bare);

// Build and run all of them: ninja -C build/run benchmarks && build/run/benchmarks
#define COMPARISON(function) BENCHMARK(function)->Iterations(1)->UseManualTime()->Unit(benchmark::kNanosecond)
