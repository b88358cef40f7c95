#pragma once

#include <string>

#include "engine/outside/backend/BackendResults.h"

namespace Morvik {

// An entry of the player's data that names the device on which he has played last. By it the next start on
// another one knows that the backend's copy is newer than its own records.
class DeviceMark {
 public:
  static constexpr const char* key = "device";

  // This device's. It isn't the id itself, which is the key to a guest's account.
  static std::string Own();
  // False also for data from before there was a mark.
  static bool IsAnothers(const engine::TextMap& data);
};

}  // namespace Morvik
