#pragma once

#include <string>

namespace Morvik {

// What whoever runs a server has set for its game: whole numbers by the ids of counters and tests.
class ServerSettings {
 public:
  static constexpr const char* file = "settings.json";

  // Gives those in the folder to the current client's backend, where they take the place of the game's own.
  // Without the file there are none. Raises an error that says what is wrong with it.
  static void Load(const std::string& folder);
};

}  // namespace Morvik
