#pragma once

#include <cstdint>
#include <string>

namespace Morvik {

class IUnitController;

// Lines in the log of the match about what has happened to a team, in the colour of good or bad news for the
// local player.
class MatchNews {
 public:
  static void GoodFor(int32_t team, const std::string& textKey);
  // The {0} in the text is the name of this unit's player.
  static void GoodFor(int32_t team, const std::string& textKey, IUnitController* about);
  // Neither good nor bad.
  static void Tell(const std::string& textKey, IUnitController* about);
};

}  // namespace Morvik
