#pragma once

#include <cstdint>
#include <string>

#include "engine/outside/backend/BackendResults.h"

namespace Morvik {

// An entry of the player's data that goes with each upload made while the device's saves fail. By it the next
// start knows that the backend's copy is newer than the files. Any other upload removes it.
class UnsavedMark {
 public:
  static constexpr const char* key = "unsaved";

  // The entry for this device's upload of that number.
  static std::string For(int64_t number);
  // That number; 0 when the data has no mark of this device.
  static int64_t In(const engine::TextMap& data);
};

}  // namespace Morvik
