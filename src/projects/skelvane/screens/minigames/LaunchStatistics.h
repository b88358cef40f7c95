#pragma once

#include <string>

#include "engine/objects/Params.h"

namespace Morvik {

// How often a mini-game was played and won since the last level was loaded.
struct LaunchStatistics {
  int32_t launches = 0;
  int32_t successes = 0;

  // Takes the payload of Message::LevelLoaded. Reports the counts when the player is back in the hub, and
  // begins anew.
  void OnLevelLoaded(const std::string& analyticsEvent, const Params& parameters);
};

}  // namespace Morvik
