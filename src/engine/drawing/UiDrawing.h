#pragma once

#include "engine/maths/Vector2.h"

namespace engine {

class Painter;
class SceneDrawing;

// Draws a client's canvases exactly as they are laid out.
class UiDrawing {
 public:
  // `scene` draws the effects that stand in them.
  static void Draw(Painter& painter, SceneDrawing& scene, Vector2 screenSize);
};

}  // namespace engine
