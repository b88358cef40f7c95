#pragma once

#include "engine/scene/Client.h"

namespace Morvik {

// Counts the steps of what moves in steps, so that it is equally fast at any frame rate:
//
//   for (StepClock steps(0.02f); !arrived;) {
//     co_await NextFrame();
//     for (int32_t due = steps.Due(); due > 0; due--) ...
//   }
class StepClock {
 public:
  explicit StepClock(float length) : length_(length), start_(engine::Client::Current().clock.NowExact()) {}

  // How many have become due since the last call, in game time.
  int32_t Due() {
    constexpr double rounding = 1e-6;
    const double passed = engine::Client::Current().clock.NowExact() - start_;
    const auto total = static_cast<int64_t>(passed / length_ + rounding);
    return static_cast<int32_t>(total - std::exchange(counted_, total));
  }

 private:
  float length_;
  double start_;
  int64_t counted_ = 0;
};

}  // namespace Morvik
