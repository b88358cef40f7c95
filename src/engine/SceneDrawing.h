#pragma once

#include <vector>

#include "engine/Matrix.h"
#include "engine/Painter.h"
#include "engine/Projection.h"
#include "engine/Ref.h"
#include "engine/Vector2.h"
#include "engine/Vector3.h"

namespace engine {

class Camera;
class MeshRenderer;
class ParticleSystem;
class Renderer;
class SpriteRenderer;

// Draws what stands in the world, in simple flat shading.
class SceneDrawing {
 public:
  // From where and how something is seen.
  struct View {
    Matrix toCamera;
    Projection projection;
    Rect screen;  // in pixels from the upper left corner

    static View Of(const Camera& camera, Vector2 screenSize);
  };

  // All cameras, in their order.
  void Draw(Painter& painter, Vector2 screenSize);
  // One renderer; with `depth` others may hide it.
  void Draw(Painter& painter, const View& view, Renderer& renderer, bool depth = true);

 private:
  struct Corner {
    Vector3 position;  // in the world
    Vector2 uv;        // in pixels of the texture
  };
  struct Lamp {
    Vector3 direction;
    Color color;
  };

  void DrawCamera(Painter& painter, const Camera& camera, Vector2 screenSize);
  void Draw(Painter& painter, const View& view, const MeshRenderer& renderer, bool depth);
  void Draw(Painter& painter, const View& view, const SpriteRenderer& renderer, bool depth);
  void Draw(Painter& painter, const View& view, const ParticleSystem& particles, bool depth);
  void Draw(Painter& painter, const View& view, std::span<const Corner> corners, Painter::Fill& fill,
            bool depth);
  Color Shade(const Vector3& normal) const;

  std::vector<Renderer*> renderers_;
  std::vector<Lamp> lamps_;
  Ref<Texture> dot_;  // a particle without a texture
};

}  // namespace engine
