#pragma once

#include <cstdint>
#include <string>

namespace Morvik {

// Lines in the log of the match about what has happened to a team, in the colour of good or bad news for the
// local player.
class MatchNews {
 public:
  static void GoodFor(int32_t team, const std::string& textKey);
};

}  // namespace Morvik
