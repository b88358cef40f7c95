#pragma once

#include <cstdint>
#include <string>

namespace Morvik {

// Texts that several windows of the farm write alike.
class FarmTexts {
 public:
  // Of the account: a title of its own, or "Level 7".
  static std::string Level(int64_t level);
  // The largest parts of a duration, with a blank after each number: "1 day 2 hours".
  static std::string Duration(double seconds, int32_t parts);
  // In hours, or minutes if need be, in the form that follows "up to".
  static std::string UpTo(int64_t minutes);
};

}  // namespace Morvik
