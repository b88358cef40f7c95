#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {
class Type;
}

namespace Morvik::WENDRAKE {

// Which neutral blocks the levels of one difficulty have.
struct DifficultPreset {
  std::string name;
  int32_t difficult = 0;
  std::vector<int32_t> blocks;  // their indexes in the level's template

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::WENDRAKE
