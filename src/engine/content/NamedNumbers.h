#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Lets content write a name where the code keeps a whole number, such as the id of a sound. The engine knows
// no such names: those who do register a way to look them up.
class NamedNumbers {
 public:
  using Lookup = std::optional<int32_t> (*)(std::string_view name);

  // Before main. `kind` says in messages what the names are of: "a sound".
  static bool Register(std::string kind, Lookup lookup);

  static std::optional<int32_t> Find(std::string_view name);
  // All registered kinds: "a sound or an effect".
  static std::string Kinds();
};

}  // namespace engine
