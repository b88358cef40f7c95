#pragma once

#include <cstdint>
#include <string>

#include "engine/maths/Vector3.h"
#include "engine/objects/Text.h"

namespace RUDevuz {

// A button of the mouse, where it was pressed and where it is.
struct UTMouseInput {
  int32_t button = 0;
  engine::Vector3 start;
  engine::Vector3 current;

  std::string ToString() const {
    return "{Mouse: " + engine::Text::Format("{0} {1} {2}", button, current, start);
  }
};

}  // namespace RUDevuz
