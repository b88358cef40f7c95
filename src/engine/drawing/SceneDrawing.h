#pragma once

#include <vector>

#include "engine/drawing/Painter.h"
#include "engine/maths/Matrix.h"
#include "engine/maths/Projection.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Ref.h"

namespace engine {

class Camera;
class MeshRenderer;
class ParticleSystem;
class Renderer;
class RichLabel;
class SpriteRenderer;
class TextDrawing;

// Draws what stands in the world, in simple flat shading.
class SceneDrawing {
 public:
  // From where and how something is seen.
  struct View {
    Matrix toCamera;
    Projection projection;
    Rect screen;  // in pixels from the upper left corner

    // Of a point that the projection was applied to.
    Vector2 ToScreen(const Vector4& place) const;
    static View Of(const Camera& camera, Vector2 screenSize);
    // What stands in the UI: a pixel is a metre wide.
    static View OfScreen(Vector2 size);
  };

  explicit SceneDrawing(TextDrawing& texts) : texts_(texts) {}

  // All cameras, in their order.
  void Draw(Painter& painter, Vector2 screenSize);
  // One thing, in front of all that was drawn before.
  void Draw(Painter& painter, const View& view, Renderer& renderer) { Draw(painter, view, renderer, false); }

 private:
  struct Corner {
    Vector3 position;  // in the world
    Vector2 uv;        // in pixels of the texture
  };
  struct Lamp {
    Vector3 direction;
    Color color;
  };

  // With `depth` others may hide it.
  void Draw(Painter& painter, const View& view, Renderer& renderer, bool depth);
  void DrawCamera(Painter& painter, const Camera& camera, Vector2 screenSize);
  void Draw(Painter& painter, const View& view, const MeshRenderer& renderer, bool depth);
  void Draw(Painter& painter, const View& view, const SpriteRenderer& renderer, bool depth);
  void Draw(Painter& painter, const View& view, const ParticleSystem& particles, bool depth);
  void Draw(Painter& painter, const View& view, std::span<const Corner> corners, Painter::Fill& fill,
            bool depth);
  void Draw(Painter& painter, const View& view, const RichLabel& label);
  Color Shade(const Vector3& normal) const;

  TextDrawing& texts_;
  std::vector<Renderer*> renderers_;
  std::vector<Lamp> lamps_;
  Ref<Texture> dot_;  // a particle without a texture
};

}  // namespace engine
