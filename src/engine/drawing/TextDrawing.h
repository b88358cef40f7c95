#pragma once

#include "engine/maths/Color.h"
#include "engine/maths/Vector3.h"

namespace engine {

class Painter;
class TextLayout;

// Draws texts, with glyphs from the atlas.
class TextDrawing {
 public:
  // Where a text stands: its upper left corner, and where a unit of its layout leads to the right and down.
  struct Place {
    Vector3 corner, right, down;
    // In the world: how many pixels a unit is high on the screen. 0 for a text that is placed in pixels.
    float worldScale = 0;
  };

  static void Draw(Painter& painter, const TextLayout& text, const Place& place, const Color& color);
  // A seam round all its glyphs, that wide in units of the layout. To be drawn before the text.
  static void DrawOutline(Painter& painter, const TextLayout& text, const Place& place, const Color& color,
                          float width);
};

}  // namespace engine
