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
  // How far beyond its rectangle they meet it, in canvas units: for what is too small for a finger.
  float reach = 0;

  // Its colour's alpha times that of all groups above it.
  float VisibleAlpha() const;
  // Whether a point of the screen lies in its rectangle or within its reach.
  bool Reaches(const Vector2& screen) const;

  static void Describe(engine::Type& type);
};

}  // namespace engine
