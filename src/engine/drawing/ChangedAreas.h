#pragma once

#include <vector>

#include "engine/drawing/DrawList.h"

namespace engine {

// The parts of the screen in which a picture differs from the last one. Only these are drawn anew, which
// without a graphics card takes most of the time.
class ChangedAreas {
 public:
  // In whole pixels, and apart from each other. The whole screen where more than flat shapes may have
  // changed.
  static std::vector<Rect> Between(const DrawList& before, const DrawList& now);
};

}  // namespace engine
