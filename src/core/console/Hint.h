#pragma once

#include <string>
#include <vector>

#include "core/console/Cheat.h"

namespace engine {
class Type;
}

namespace Morvik {

// What the console offers behind the name of a command.
struct Hint {
  Cheat cheat = Cheat::None;
  std::vector<std::string> values;

  // A whole command line for each value: "Resources gold".
  std::vector<std::string> list() const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
