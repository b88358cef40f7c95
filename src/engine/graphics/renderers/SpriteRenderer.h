#pragma once

#include <cstdint>

#include "engine/graphics/renderers/Renderer.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Enum.h"

namespace engine {

class Sprite;

// A simple sprite has its own size. The other two fill a given size and keep the sprite's border as it is:
// what lies inside the border is stretched (Sliced) or repeated (Tiled).
ENGINE_ENUM(SpriteDrawMode, int32_t, Simple, Sliced, Tiled)

// Shows a sprite in the 3D world, in the plane of its object's x and y.
class SpriteRenderer : public Renderer {
 public:
  Ref<engine::Sprite> sprite;
  Color color = Color::White();
  // Higher ones cover lower ones, whatever their distance.
  int32_t sortingOrder = 0;
  SpriteDrawMode drawMode = SpriteDrawMode::Simple;
  Vector2 size = {1, 1};  // in metres, unless it is simple

  static void Describe(engine::Type& type);
};

}  // namespace engine
