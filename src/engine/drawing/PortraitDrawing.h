#pragma once

namespace engine {

class Painter;
class Portrait;

// Draws the meshes of a template as they stand in it. No copy is made, so the game notices nothing.
class PortraitDrawing {
 public:
  // Fills the painter's square list. Logs an error if the template or its focus is missing.
  static void Draw(Painter& painter, const Portrait& portrait);
};

}  // namespace engine
