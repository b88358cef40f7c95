#pragma once

#include "engine/Color.h"
#include "engine/Component.h"

namespace engine {

// A sun: it shines along its object's forward direction on everything.
class Light : public Component {
 public:
  Color color = Color::White();
  float intensity = 1;

  static void Describe(engine::Type& type);
};

}  // namespace engine
