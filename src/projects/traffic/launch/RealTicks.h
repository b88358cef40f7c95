#pragma once

#include "engine/scene/Client.h"

namespace Morvik {

// Counts ticks of real time, for what keeps its pace while the game runs slowly.
class RealTicks {
 public:
  static constexpr float length = 0.02f;  // seconds

  // Those since the last frame; to be called in each.
  int32_t Take() {
    constexpr float rounding = 1e-4f;
    time_ += engine::Client::Current().clock.RealDelta();
    const auto ticks = static_cast<int32_t>((time_ + rounding) / length);
    time_ -= static_cast<float>(ticks) * length;
    return ticks;
  }

 private:
  float time_ = 0;
};

}  // namespace Morvik
