#pragma once

#include "engine/ui/layout/Line.h"

namespace engine {

// Places children from top to bottom.
class Column : public Line {
 public:
  Column() : Line(Axis::Y) {}
};

}  // namespace engine
