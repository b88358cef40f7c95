#pragma once

#include "engine/ui/layout/Line.h"

namespace engine {

// Places children from left to right.
class Row : public Line {
 public:
  Row() : Line(Axis::X) {}
};

}  // namespace engine
