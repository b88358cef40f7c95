#pragma once

#include <string>

namespace Morvik {

class PlayerName {
 public:
  // As it may be stored: one word on one line.
  static std::string Clean(std::string name);
};

}  // namespace Morvik
