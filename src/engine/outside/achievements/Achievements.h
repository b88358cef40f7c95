#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Event.h"

namespace engine {

// The player's achievements, as a device's game services keep them: Client::Current().Of<Achievements>().
// This device has no such services, so they stand among the preferences.
class Achievements {
 public:
  // In per cent; the best report of each counts. One without an id or a number fails. The callback hears
  // which it was at the start of the next frame, like any result from outside.
  void Report(std::string_view id, double progress, const Event<bool>& done);
  // From 0 to 100.
  float Progress(std::string_view id) const;
};

}  // namespace engine
