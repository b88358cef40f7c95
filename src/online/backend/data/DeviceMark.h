#pragma once

#include <cstdint>
#include <string>

#include "engine/outside/backend/BackendResults.h"

namespace Morvik {

// Entries of the player's data that name the device on which he has played last. By them the next start on
// another one knows that the backend's copy is newer than its own records.
class DeviceMark {
 public:
  static constexpr const char* key = "device";
  // Counts how often he has gone from one device to another. Each device remembers the number of its last
  // turn, so that the last one is known even when the store has gone back to a time before it.
  static constexpr const char* turnKey = "deviceTurn";

  // This device's. It isn't the id itself, which is the key to a guest's account.
  static std::string Own();
  // False also for data from before there was a mark.
  static bool IsAnothers(const engine::TextMap& data);
  static int64_t TurnIn(const engine::TextMap& data);
  static engine::TextMap Entries(const std::string& device, int64_t turn);
};

}  // namespace Morvik
