#pragma once

#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

namespace engine {

// A sun: it shines along its object's forward direction on everything.
class Light : public Component {
 public:
  Color color = Color::White();
  float intensity = 1;

  static void Describe(engine::Type& type);
};

}  // namespace engine
