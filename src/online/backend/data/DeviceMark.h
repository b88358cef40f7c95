#pragma once

#include <string>

#include "engine/outside/backend/ChangeCounts.h"

namespace Morvik {

// An entry of the player's data that names the device which has written his records last. By it, together
// with engine::ChangeCounts, a device knows whether the backend's copy is newer than its own records.
class DeviceMark {
 public:
  static constexpr const char* key = "device";

  // This device's. It isn't the id itself, which is the key to a guest's account.
  static std::string Own();
  // A name for the changes of this run that the device fails to save.
  static std::string OfRun();
  // What goes with each upload of records that have these changes.
  static engine::TextMap Entries(const engine::ChangeCounts& changes);
  // Whether the copy in this data has changes of other devices, or of this one, that its records lack.
  static bool IsBehind(const engine::TextMap& data);
};

}  // namespace Morvik
