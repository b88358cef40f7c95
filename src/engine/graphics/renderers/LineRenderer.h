#pragma once

#include <vector>

#include "engine/graphics/renderers/StripRenderer.h"

namespace engine {

// A line through given points: a beam, the way of a grenade.
class LineRenderer : public StripRenderer {
 public:
  std::vector<Vector3> points;
  bool isInWorld = true;  // otherwise the points count from its object, and move with it

  void AddPoints(std::vector<Vector3>& world) const override;

  static void Describe(engine::Type& type);
};

}  // namespace engine
