#pragma once

namespace engine {

class Painter;
class SpriteRenderer;
class Viewpoint;

// Draws sprites in the world: whole, stretched inside their border, or tiled.
class SpriteDrawing {
 public:
  static void Draw(Painter& painter, const Viewpoint& viewpoint, const SpriteRenderer& renderer, float alpha);
};

}  // namespace engine
