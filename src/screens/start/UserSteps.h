#pragma once

#include <cstdint>
#include <string>

namespace Morvik {

// The way of a new player, as the windows of the start report it to the game manager.
class UserSteps {
 public:
  // Never raises: a page must open without a manager, and with one that doesn't count steps.
  static void Send(int64_t id, const std::string& name);
};

}  // namespace Morvik
