#pragma once

#include <cstdint>
#include <string>

namespace Morvik {

// Texts that several windows of the farm write alike.
class FarmTexts {
 public:
  // Of the account: a title of its own, or "Level 7".
  static std::string Level(int64_t level);
};

}  // namespace Morvik
