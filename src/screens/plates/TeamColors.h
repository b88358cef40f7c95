#pragma once

#include <cstdint>

#include "engine/maths/Color.h"

namespace Morvik {

class TeamColors {
 public:
  // What the team manager says; white without one.
  static engine::Color Of(int32_t team);
};

}  // namespace Morvik
