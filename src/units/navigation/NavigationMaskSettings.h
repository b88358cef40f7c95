#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {
class Type;
}  // namespace engine

namespace Morvik {

// The areas on which a team walks.
struct NavigationMaskSettings {
  std::string name;
  int32_t team = 0;
  std::vector<std::string> mask;  // their names
  int32_t maskInt = -1;           // until it is first asked for

  int32_t Team() const { return team; }
  // A bit for each of them that exists.
  int32_t Mask();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
