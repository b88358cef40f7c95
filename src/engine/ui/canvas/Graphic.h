#pragma once

#include "engine/maths/Color.h"
#include "engine/ui/layout/Element.h"

namespace engine {

// Something of the UI that can be seen: an image or a label.
class Graphic : public Element {
 public:
  engine::Color color = engine::Color::White();
  // Whether pointers meet it, or what lies behind.
  bool catchesPointer = true;

  // Its colour's alpha times that of all groups above it.
  float VisibleAlpha() const;

  static void Describe(engine::Type& type);
};

}  // namespace engine
