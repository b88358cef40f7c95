#pragma once

namespace engine {

class Painter;
class Portrait;

// Draws the meshes of a template in the pose of a portrait. Nothing enters the scene, so the game notices
// nothing.
class PortraitDrawing {
 public:
  // Fills the painter's square list. Logs an error if the template or its focus is missing.
  static void Draw(Painter& painter, const Portrait& portrait);
};

}  // namespace engine
