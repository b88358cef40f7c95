#pragma once

#include <optional>
#include <string_view>

#include "engine/maths/Color.h"

namespace engine {

// Colours by name, from the palette.json of the current client's project and else from the common one.
class Palette {
 public:
  static std::optional<Color> Find(std::string_view name);
};

}  // namespace engine
