#pragma once

namespace Morvik {

// The world all but stands still. Tweens go on at their usual speed: they are the presses of buttons.
class WorldPause {
 public:
  static constexpr float slowness = 10'000;

  static bool IsOn();
  static void Begin();
  static void End(float timeScale = 1);
};

}  // namespace Morvik
