#pragma once

#include "engine/maths/Color.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace engine {

// A text with an outline. Without a canvas above it stands in the 3D world, where a unit is a metre: scale
// its object down.
class RichLabel : public TextGraphic {
 public:
  engine::Color outlineColor = engine::Color::Black();
  float outlineWidth = 0;  // in parts of the font size

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;
};

}  // namespace engine
