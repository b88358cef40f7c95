#pragma once

#include <cstdint>

#include "engine/graphics/Renderer.h"
#include "engine/maths/Color.h"

namespace engine {

class Sprite;

// Shows a sprite in the 3D world, in the plane of its object's x and y.
class SpriteRenderer : public Renderer {
 public:
  Ref<engine::Sprite> sprite;
  Color color = Color::White();
  // Higher ones cover lower ones, whatever their distance.
  int32_t sortingOrder = 0;

  static void Describe(engine::Type& type);
};

}  // namespace engine
