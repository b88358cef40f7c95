#pragma once

#include "engine/drawing/Painter.h"
#include "engine/maths/Color.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"

namespace engine {

class Graphic;
class Image;
class SceneDrawing;
class Sprite;
class TextDrawing;
class TextGraphic;

// Draws a client's canvases exactly as they are laid out.
class UiDrawing {
 public:
  UiDrawing(TextDrawing& texts, SceneDrawing& scene) : texts_(texts), scene_(scene) {}

  void Draw(Painter& painter, Vector2 screenSize);

 private:
  // A rectangle on the screen, that may be turned: its lower left corner and the two edges that leave it.
  struct Frame {
    Vector2 corner, right, up;

    Vector2 At(float x, float y) const { return corner + right * x + up * y; }
  };

  void Draw(Painter& painter, Image& image, const Frame& frame, const Color& color);
  void Draw(Painter& painter, TextGraphic& text, float alpha, float height);
  // A part of the sprite in the same part of the frame; both count from their lower left corners, 0 to 1.
  void DrawPart(Painter& painter, const Sprite* sprite, const Frame& frame, const Rect& part,
                const Rect& area, const Color& color);
  void DrawSliced(Painter& painter, const Sprite& sprite, const Frame& frame, Vector2 size,
                  const Color& color);
  void DrawRing(Painter& painter, const Sprite* sprite, const Frame& frame, float amount, const Color& color);

  TextDrawing& texts_;
  SceneDrawing& scene_;  // draws the effects that stand in the UI
};

}  // namespace engine
