#pragma once

#include <vector>

#include "engine/graphics/renderers/Renderer.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector3.h"

namespace engine {

// A band through some points that always faces the viewer. Width and colour change evenly from its start to
// its end, and the texture of its material lies once along it. No light falls on it.
class StripRenderer : public Renderer {
 public:
  float startWidth = 0.1f;  // metres, whatever the scale of its object
  float endWidth = 0.1f;
  Color startColor = Color::White();
  Color endColor = Color::White();

  // Appends its points in the world, from its start to its end.
  virtual void AddPoints(std::vector<Vector3>& world) const = 0;

  static void Describe(engine::Type& type);
};

}  // namespace engine
