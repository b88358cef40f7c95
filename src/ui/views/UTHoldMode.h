#pragma once

#include <cstdint>

namespace engine {
class Type;
}

namespace RUDevuz {

// Settings and counters for a press that repeats while it is held. Times are in seconds.
struct UTHoldMode {
  float threshold = 0;
  int32_t intervalSteps = 0;
  int32_t curPhase = 0;
  int32_t curStep = 0;
  float lastTime = 0;
  float incrementTime = 1;
  int32_t increment = 1;
  bool ignoreNextClick = false;
  float firstThreshold = 0.8f;
  float baseThreshold = 0.4f;
  float acceleration = 0.2f;
  bool enabled = false;

  // Begins a new hold.
  void Activate();
  bool clickPermission() const { return curStep == 0 || !ignoreNextClick; }

  static void Describe(engine::Type& type);
};

}  // namespace RUDevuz
