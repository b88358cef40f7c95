#pragma once

#include "engine/maths/Color.h"
#include "engine/ui/layout/Element.h"

namespace engine {

// Draws a seam round the graphic on its object while it is enabled.
class Outline : public Element {
 public:
  engine::Color color = {0, 0, 0, 0.5f};
  float width = 2;  // in canvas units

  static void Describe(engine::Type& type);
};

}  // namespace engine
