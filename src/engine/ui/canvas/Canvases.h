#pragma once

#include <vector>

#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"

namespace engine {

class Canvas;
class Graphic;
class Renderer;
class RichLabel;

// A graphic that is seen, with what the objects above it make of it.
struct VisibleGraphic {
  engine::Graphic* graphic;
  Renderer* effect;  // in place of a graphic: particles and the like that stand among them
  float alpha;       // of all groups above it; its colour has an alpha of its own
  bool isBlocking;   // pointers that miss it may meet what lies behind
  Rect clip;         // on the screen, in pixels from the lower left corner: nothing is seen outside
};

// A client's canvases, and what is drawn in them: Client::Current().Of<Canvases>().
class Canvases {
 public:
  // All that is seen, from the back to the front; also what is clear or has nothing to draw. The list is good
  // until somebody asks again.
  const std::vector<VisibleGraphic>& Visible();
  // The rich labels that stand in the 3D world.
  std::vector<RichLabel*> WorldLabels() const;

  // Brings the root canvases in line with the screen, if its size has changed.
  void Fit();

 private:
  friend class Canvas;
  friend class RichLabel;

  // What is drawn in one canvas, without those within it that have a layer of their own.
  struct Layer {
    Canvas* canvas;
    std::vector<VisibleGraphic> graphics;
  };
  class Walk;

  std::vector<Canvas*> canvases_;  // that are on
  Vector2 screen_;                 // its size when they were last fitted
  std::vector<RichLabel*> richLabels_;
  // Kept for their memory: asking for the list each frame costs a third of making it anew.
  std::vector<Layer> layers_;
  std::vector<VisibleGraphic> visible_;
};

}  // namespace engine
